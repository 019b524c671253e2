using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A small immediate-mode interface for developers' overlays, drawn over everything. Places are in UI units from the
/// upper left corner of the screen. The content of a window runs twice a frame, first to measure and then to draw:
/// only the second time answers clicks.
/// </summary>
public sealed class Gui
{
    private const float Gap = 4f, TitleHeight = 24f, TextRoom = 4f;

    private static readonly Color Shade = new(0.11f, 0.09f, 0.08f, 0.86f);
    private static readonly Color Plate = new(1f, 1f, 1f, 0.14f);
    private static readonly Color Lit = new(1f, 1f, 1f, 0.3f);

    private static readonly PerRun<List<Rect>> Covered = new(() => []);
    private static readonly PerRun<Dictionary<(string, float, float), TextLayout>> Layouts = new(() => []);

    /// <summary>Receives what is typed into the chosen field. It belongs to no object of the scene.</summary>
    private static readonly PerRun<TextField> Editor = new(() => new TextField { OnSubmitted = static line => submitted = line });
    private static string? edited, submitted;
    private static bool isFocusWanted;
    private static (string? Id, Vector2 Grip) dragged;

    private readonly DrawList list;
    private readonly Stack<GuiBox> groups = new();
    private bool measures;
    private int fields;
    private string window = "";
    private int depth;

    internal Gui(DrawList list) => this.list = list;

    public Color Color { get; set; } = Color.White;

    public float FontSize { get; set; } = 15f;

    /// <summary>An overlay with a higher number lies behind the others.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            End();
            depth = value;
            Begin();
        }
    }

    private static Vector2 Finger => new(Pointer.UiPosition.X + Screen.UnitWidth / 2f, Screen.UnitHeight / 2f - Pointer.UiPosition.Y);

    /// <summary>Whether an overlay lies there and takes the touch.</summary>
    internal static bool Covers(Vector2 pixels)
    {
        var place = new Vector2(pixels.X, Screen.Height - pixels.Y) / Screen.PixelsPerUnit;
        foreach (var area in Covered.Value)
            if (area.Contains(place))
                return true;
        return false;
    }

    /// <summary>Lets every component draw its overlays.</summary>
    internal static void DrawAll(DrawList list)
    {
        Covered.Value.Clear();
        if (!World.List(Steps.OnGui).IsEmpty)
            Draw(new Gui(list));
    }

    /// <summary>A window that can be dragged. Returns its place, which the caller keeps for the next frame.</summary>
    public Rect Window(string id, Rect place, string title, Action content)
    {
        var finger = Finger;
        if (Pointer.WentDown && (place with { Height = TitleHeight }).Contains(finger))
            dragged = (id, finger - new Vector2(place.X, place.Y));
        if (dragged.Id == id && Pointer.IsDown)
            place = place with { X = finger.X - dragged.Grip.X, Y = finger.Y - dragged.Grip.Y };
        else if (dragged.Id == id)
            dragged = default;

        var root = new GuiBox { IsGroup = true };
        (window, measures) = (id, true);
        Run(root, content);
        root.Measure(Gap);
        place = place with { Width = MathF.Max(place.Width, root.Size.X + 2f * Gap), Height = MathF.Max(place.Height, root.Size.Y + TitleHeight + 2f * Gap) };
        Covered.Value.Add(place);
        Fill(place, Shade);
        Fill(place with { Height = TitleHeight }, Plate);
        Write(title, place with { Height = TitleHeight }, TextAlign.Center, Color.White);
        root.Arrange(new Rect(place.X + Gap, place.Y + TitleHeight + Gap, place.Width - 2f * Gap, place.Height - TitleHeight - 2f * Gap), Gap);
        (measures, fields) = (false, 0);
        Run(root, content);
        return place;
    }

    public void Row(Action content) => Group(isRow: true, content);

    public void Column(Action content) => Group(isRow: false, content);

    public void Space(float size) => Put(new Vector2(size), isWide: false);

    /// <summary>Takes the room that its row or column has left.</summary>
    public void FlexibleSpace()
    {
        if (measures)
            groups.Peek().Children.Add(new GuiBox { IsSpring = true });
        else
            TakeNext();
    }

    /// <param name="text">May contain colour marks.</param>
    /// <param name="width">Where to wrap the text; 0 keeps it on one line.</param>
    public void Label(string text, float width = 0f)
    {
        var size = Measure(text, width);
        if (Put(width > 0f ? size with { X = width } : size, isWide: false) is { } place)
            Write(text, place, TextAlign.Left, Color, width);
    }

    public void Label(Rect place, string text, TextAlign align = TextAlign.Left) => Write(text, place, align, Color, place.Width);

    public bool Button(string text, float width = 0f, float height = 0f)
    {
        var size = Measure(text, 0f) + new Vector2(16f, 6f);
        size = new Vector2(width > 0f ? width : size.X, height > 0f ? height : size.Y);
        return Put(size, isWide: false) is { } place && Press(place, text);
    }

    public bool Button(Rect place, string text)
    {
        Covered.Value.Add(place);
        Fill(place, Shade);
        return Press(place, text);
    }

    /// <summary>Gives the keyboard to the next field. False while a window is only measured.</summary>
    public bool FocusNextField()
    {
        isFocusWanted |= !measures;
        return !measures;
    }

    /// <summary>Shows a text field. Returns the text with what was typed in this frame.</summary>
    public string Field(string text, float width = 0f) => Field(text, width, out _);

    /// <param name="isEntered">The player pressed Enter. The field stays open for the next line.</param>
    public string Field(string text, float width, out bool isEntered)
    {
        isEntered = false;
        var size = new Vector2(MathF.Max(width, 40f), FontSize * 1.25f + 6f);
        if (Put(size, width <= 0f) is not { } place)
            return text;
        var id = $"{window}/{fields++}";
        var editor = Editor.Value;
        if (Pointer.WentDown && place.Contains(Finger) || isFocusWanted)
        {
            isFocusWanted = false;
            edited = id;
            editor.Text = text;
            editor.Enter();
        }
        if (edited == id && submitted is { } line)
        {
            (submitted, isEntered) = (null, true);
            editor.Text = "";
            editor.Enter();
            return line;
        }
        var isOpen = edited == id && ReferenceEquals(TextField.Focused, editor);
        if (isOpen)
            text = editor.Text;
        Fill(place, isOpen ? Lit : Plate);
        Write(isOpen && Clock.UnscaledTime % 1.0 < 0.6 ? editor.TextWithCaret : text, place, TextAlign.Left, Color.White);
        return text;
    }

    public void Box(Rect place, string text = "")
    {
        Fill(place, Shade);
        Write(text, place, TextAlign.Center, Color, place.Width);
    }

    public void Picture(Texture texture, Rect place) => list.Quad(texture, Rect.Whole, Upwards(place), Color);

    /// <summary>Shows an area that scrolls with the wheel. Returns the new position; a position beyond the end is moved back to it.</summary>
    public Vector2 Scroll(Vector2 position, float height, Action content)
    {
        var inner = new GuiBox { IsGroup = true };
        if (measures)
        {
            Run(inner, content);
            inner.Measure(Gap);
            Put(new Vector2(inner.Size.X, height), isWide: true);
            groups.Peek().Children[^1].Children.Add(inner);
            return position;
        }
        if (TakeNext() is not { Children: [var measured] } holder)
            return position;
        inner = measured;
        var place = holder.Place;
        if (place.Contains(Finger))
            position.Y -= Pointer.Scrolled * 40f;
        position.Y = Maths.Clamp(position.Y, 0f, MathF.Max(0f, inner.Size.Y - place.Height));
        inner.Arrange(new Rect(place.X, place.Y - position.Y, place.Width, inner.Size.Y), Gap);
        Fill(place, Plate);
        var before = list.Cut(Upwards(place));
        Run(inner, content);
        list.Restore(before);
        return position;
    }

    public float TextHeight(string text, float width) => Measure(text, width).Y;

    private static void Draw(Gui gui) =>
        World.List(Steps.OnGui).Run(c =>
        {
            gui.Reset();
            gui.Begin();
            try
            {
                c.OnGui(gui);
            }
            finally
            {
                gui.End();
            }
        });

    private void Group(bool isRow, Action content)
    {
        if (!measures)
        {
            if (TakeNext() is { } known)
                Run(known, content);
            return;
        }
        var box = new GuiBox { IsRow = isRow, IsGroup = true };
        groups.Peek().Children.Add(box);
        Run(box, content);
        box.Measure(Gap);
    }

    private void Run(GuiBox box, Action content)
    {
        groups.Push(box);
        try
        {
            content();
        }
        finally
        {
            groups.Pop();
        }
    }

    /// <summary>Reserves room while measuring. In the drawing run, returns the place that was reserved; null if there was none.</summary>
    private Rect? Put(Vector2 size, bool isWide)
    {
        var group = groups.Peek();
        if (measures)
        {
            group.Children.Add(new GuiBox { Size = size, IsWide = isWide });
            return null;
        }
        return TakeNext()?.Place;
    }

    /// <summary>The next box that was measured. Null after a click that brought more of them: those show in the next frame.</summary>
    private GuiBox? TakeNext()
    {
        var group = groups.Peek();
        return group.Next < group.Children.Count ? group.Children[group.Next++] : null;
    }

    private bool Press(Rect place, string text)
    {
        var isUnder = place.Contains(Finger);
        Fill(place, isUnder ? Lit : Plate);
        Write(text, place, TextAlign.Center, Color);
        return isUnder && Pointer.WentUp && Pointer.IsStill;
    }

    private void Reset()
    {
        (Color, FontSize, depth) = (Color.White, 15f, 0);
        groups.Clear();
    }

    private void Begin()
    {
        var space = Matrix4x4.CreateScale(2f / Screen.UnitWidth, 2f / Screen.UnitHeight, 1f);
        space.Translation = new Vector3(-1f, 1f, 0f);
        // Above every camera.
        var key = (1UL << 44) - 1 - (ulong)Math.Clamp(depth + 1000, 0, 2000);
        list.Surround(Matrix4x4.Identity, Quaternion.Identity, Color.White, ColorEffect.None, null);
        list.BeginItem(key, space);
    }

    private void End() => list.EndItem();

    private Vector2 Measure(string text, float width) => Layout(text, width).Size * FontSize + new Vector2(0f, TextRoom);

    private TextLayout Layout(string text, float width)
    {
        if (Layouts.Value.Count > 2000)
            Layouts.Value.Clear();
        if (!Layouts.Value.TryGetValue((text, width, FontSize), out var layout))
        {
            Layouts.Value[(text, width, FontSize)] = layout = new TextLayout();
            layout.Set(Font.Default, text, width / FontSize, 0, TextAlign.Left);
        }
        return layout;
    }

    private void Write(string text, Rect place, TextAlign align, Color color, float width = 0f)
    {
        if (text.Length == 0)
            return;
        var layout = Layout(text, width);
        var size = layout.Size * FontSize;
        var free = place.Width - size.X;
        var x = place.X + (align switch { TextAlign.Left => TextRoom, TextAlign.Center => free / 2f, _ => free - TextRoom });
        var y = place.Y + MathF.Max(0f, (place.Height - size.Y) / 2f);
        list.Text(layout, new Vector2(x, -y), new Vector2(FontSize), new TextStyle(color, Color.Clear, 0f));
    }

    private void Fill(Rect place, Color color) => list.Quad(Texture.White, Rect.Whole, Upwards(place), color);

    private static Rect Upwards(Rect place) => new(place.X, -place.MaxY, place.Width, place.Height);
}
