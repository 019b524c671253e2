using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Text. The object's local scale is the text size; widths are in UI units.</summary>
public class Label : Widget, IContentCheck
{
    private static readonly PerRun<Func<string, string>> Lookup = new(() => static key => key);

    private readonly TextLayout layout = new();

    [Authored]
    private string text = "";

    [Authored]
    private string key = "";

    /// <summary>Lines longer than this are wrapped, or the text shrinks; 0 sets no limit.</summary>
    public float width;

    /// <summary>With <see cref="shrink"/>, text that wraps to more than this gets smaller; 0 sets no limit.</summary>
    public float height;

    public int maxLines;

    /// <summary>Makes the letters smaller until the text fits into its width and lines.</summary>
    public bool shrink;

    public TextAlign align = TextAlign.Center;
    public Color outline = Color.Clear;

    /// <summary>Grays the letters out.</summary>
    public bool gray;

    /// <summary>The outline's width in units of the text size: from 0.17 on buttons to 0.28 over the world.</summary>
    public float outlineWidth;

    /// <summary>Reads colour marks; off for what players wrote.</summary>
    public bool marks = true;

    private (string Text, float Width, float Size, int Lines, TextAlign Align) shown;
    private float fit = 1f;

    /// <summary>How a key becomes a text in the player's language.</summary>
    public static Func<string, string> Localise
    {
        get => Lookup.Value;
        set => Lookup.Value = value;
    }

    public string Text
    {
        get => text;
        set
        {
            text = value ?? "";
            key = "";
        }
    }

    /// <summary>"Package:Key" of a text in the player's language.</summary>
    public string Key
    {
        get => key;
        set
        {
            key = value;
            text = value.Length == 0 ? "" : Localise(value);
        }
    }

    /// <summary>The size of the printed text, in UI units.</summary>
    public Vector2 PrintedSize
    {
        get
        {
            Arrange();
            return layout.Size * fit * Size;
        }
    }

    /// <summary>How much smaller the letters are than they should be, so that the text fits; 1 for not at all.</summary>
    public float Fit
    {
        get
        {
            Arrange();
            return fit;
        }
    }

    public int LineCount
    {
        get
        {
            Arrange();
            return layout.LineCount;
        }
    }

    public override Rect Body
    {
        get
        {
            Arrange();
            var share = pivot.Share();
            var size = layout.Size * fit;
            return new Rect(-share.X * size.X, -share.Y * size.Y, size.X, size.Y);
        }
    }

    public string? FindMistake() => string.IsNullOrWhiteSpace(key) || Localise(key).Length > 0 ? null : $"there is no text '{key}'";

    public override void Awake()
    {
        if (key.Length > 0)
            text = Localise(key);
    }

    /// <summary>How far the beginning of the text reaches, in UI units. Only for a single line without colour marks.</summary>
    /// <param name="length">The length of the beginning, in characters.</param>
    public float WidthOf(int length)
    {
        Arrange();
        var letters = 0;
        foreach (var _ in text.AsSpan(0, length).EnumerateRunes())
            letters++;
        return (letters < layout.Letters.Count ? layout.Letters[letters].X : layout.Size.X) * fit * Size.X;
    }

    protected internal override void Draw(DrawList list)
    {
        if (text.Length == 0)
            return;
        if (list.HasDepth)
            list.FaceCamera();
        if (gray)
            list.Colour(new ColorEffect(1f, 0f, Color.Clear));
        var body = Body;
        list.Text(layout, new Vector2(body.X, body.MaxY), new Vector2(fit), new TextStyle(color, outline, outlineWidth));
    }

    private void Arrange()
    {
        var size = Size.Y;
        var wanted = (text, width, size, maxLines, align);
        if (wanted == shown)
            return;
        shown = wanted;
        fit = 1f;
        var room = width / size;
        layout.Set(Font.Default, text, maxLines == 1 && shrink ? 0f : room, shrink ? 0 : maxLines, align, marks);
        if (shrink && width > 0f)
            Shrink(room);
        if (align == TextAlign.Center && layout is { LineCount: > 1, IsShortened: false })
            Balance();
    }

    private void Shrink(float room)
    {
        if (maxLines == 1)
        {
            fit = layout.Size.X > room ? room / layout.Size.X : 1f;
            return;
        }
        var size = Size.Y;
        // Smaller letters wrap differently, so the size is found in small steps.
        while (fit > 0.4f && IsTooLarge())
        {
            fit -= 0.05f;
            layout.Set(Font.Default, text, room / fit, 0, align, marks);
        }

        bool IsTooLarge() =>
            layout.BreaksWords
            || maxLines > 0 && layout.LineCount > maxLines
            || height > 0f && layout.Size.Y * fit * size > height
            || layout.Size.X * fit > room + 1e-3f;
    }

    /// <summary>Makes all lines about equally long, rather than leave a word alone in the last.</summary>
    private void Balance()
    {
        var (lines, longest) = (layout.LineCount, layout.Size.X);
        // A Chinese clause that is too long for a line is better cut in its middle than before its last letter.
        if (!TryBalance(lines, longest, keepsClauses: true))
            TryBalance(lines, longest, keepsClauses: false);
    }

    private bool TryBalance(int lines, float longest, bool keepsClauses)
    {
        const float step = 0.25f;
        for (var tried = longest / 2f; tried < longest + step; tried += step)
        {
            layout.Set(Font.Default, text, MathF.Min(tried, longest), 0, align, marks, keepsClauses);
            if (layout.LineCount <= lines && !layout.BreaksWords && !(keepsClauses && layout.BreaksClauses))
                return true;
        }
        return false;
    }
}
