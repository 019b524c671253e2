using System.Text;

namespace Shopvane.Engine;

/// <summary>Keeps letters that were drawn once, in pages that fill up row by row. Letters on different pages can't be drawn in one call.</summary>
internal static class GlyphCache
{
    private const int Width = 2048, Height = 1024;

    /// <summary>Screen pixels for each further page that may fill up. That is room for more than twice what is seen at once.</summary>
    private const int ScreenOfAPage = 600_000;

    private static readonly PerRun<State> Current = new(() => new State());

    private static IGlyphPainter? painter;

    private sealed class State
    {
        public readonly Dictionary<(int Font, int Letter, int Size, int Thicker, int Quarter), Glyph?> Known = [];
        public readonly List<Texture> Pages = [];
        public int X, Y, RowHeight;
    }

    /// <summary>Rises when all letters have to be drawn again.</summary>
    public static int Refills { get; private set; }

    public static void SetPainter(IGlyphPainter? value)
    {
        painter = value;
        Clear();
    }

    /// <summary>The size at which moving or growing text is drawn. Similar sizes share one, so that few letters have to be drawn again.</summary>
    public static float SharedSize(float size)
    {
        var step = size < 40f ? 1f : size < 80f ? 4f : 16f;
        return Maths.Clamp(MathF.Ceiling(size / step - 0.01f) * step, 6f, 256f);
    }

    /// <summary>Whether one of the game's fonts has a letter. They have no emoji, for example.</summary>
    public static bool CanShow(Rune letter) => painter?.Has(Font.Default.For(letter.Value), letter.Value) ?? true;

    /// <summary>Forgets all letters when many sizes have been shown, as after the window was resized.</summary>
    public static void Tidy()
    {
        if (Current.Value.Pages.Count > 1 + Screen.Width * Screen.Height / ScreenOfAPage)
            Clear();
    }

    /// <param name="font">The font that has the letter.</param>
    /// <param name="letter">Its code point.</param>
    /// <param name="size">In pixels.</param>
    /// <param name="thicker">How far the shape grows to each side, in pixels.</param>
    /// <param name="quarter">How far the letter starts within its first pixel, in quarters.</param>
    public static Glyph? Get(Font font, int letter, float size, float thicker, int quarter)
    {
        var state = Current.Value;
        var key = (font.Id, letter, (int)(size * 16f), (int)(thicker * 16f + 0.5f), quarter);
        if (!state.Known.TryGetValue(key, out var glyph))
            state.Known[key] = glyph = Make(state, font, letter, size, thicker, quarter / (float)TextDrawing.Quarters);
        return glyph;
    }

    /// <summary>Forgets all letters. They are drawn again when they are next seen.</summary>
    public static void Clear()
    {
        var pages = Current.Value.Pages;
        Current.Value = new State();
        // Hidden texts still hold the old pages, so at least their pixels are freed.
        foreach (var page in pages.Skip(1))
            page.Pixels = null;
        if (pages.Count > 0)
        {
            Array.Clear(pages[0].Pixels!);
            Current.Value.Pages.Add(pages[0]);
        }
        Refills++;
    }

    private static Glyph? Make(State state, Font font, int letter, float size, float thicker, float shift)
    {
        if (painter is null)
            return new Glyph(Texture.White, new Rect(0, 0, 1, 1), new Rect(0, 0, font.Advance(letter) * size, size * 0.7f));
        if (painter.Paint(font, letter, size, thicker, shift) is not { } mask || mask.Width > Width - 2 || mask.Height > Height - 2)
            return null;
        if (state.X + mask.Width + 2 > Width)
            (state.X, state.Y, state.RowHeight) = (0, state.Y + state.RowHeight, 0);
        if (state.Pages.Count == 0 || state.Y + mask.Height + 2 > Height)
        {
            state.Pages.Add(new Texture(Width, Height, new byte[Width * Height], isMask: true));
            state.X = state.Y = state.RowHeight = 0;
        }
        var page = state.Pages[^1];
        var (x, y) = (state.X + 1, state.Y + 1);
        for (var row = 0; row < mask.Height; row++)
            mask.Coverage.AsSpan(row * mask.Width, mask.Width).CopyTo(page.Pixels.AsSpan((y + row) * Width + x));
        page.Touch(state.Y, Math.Min(Height, y + mask.Height + 1));
        state.X += mask.Width + 2;
        state.RowHeight = Math.Max(state.RowHeight, mask.Height + 2);
        return new Glyph(
            page,
            new Rect(x / (float)Width, y / (float)Height, mask.Width / (float)Width, mask.Height / (float)Height),
            new Rect(mask.Left, -mask.Top - mask.Height, mask.Width, mask.Height));
    }
}
