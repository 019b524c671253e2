namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>The content repeats the outermost pixels of every picture around it.</summary>
    private const int Edge = 4;

    /// <summary>Places and sizes that can be halved twice.</summary>
    private const int Step = 4;

    private static readonly PerRun<State> Current = new(() => new State());

    private sealed class State
    {
        public readonly List<Row> Rows = [];
        public readonly List<(SharedPage Page, int Used)> Pages = [];
    }

    private sealed class Row(int page, int y, int height)
    {
        public readonly int Page = page, Y = y, Height = height;
        public int Used;
    }

    public static (Texture, Rect) Add(AtlasSprite sprite)
    {
        var (page, area) = (sprite.Page, sprite.InPage);
        var (width, height) = (Whole(area.Width + 2 * Edge), Whole(area.Height + 2 * Edge));
        // What fills a page of its own stays there: it is large, or repeats.
        if (area is { X: 0f, Y: 0f } && area.Width >= page.Width && area.Height >= page.Height || width > SharedPage.Side || height > SharedPage.Side)
            return (page, new Rect(area.X / page.Width, area.Y / page.Height, area.Width / page.Width, area.Height / page.Height));
        var (shared, x, y) = FindRoom(width, height);
        shared.Expect(page, (int)area.X - Edge, (int)area.Y - Edge, width, height, x, y);
        const float side = SharedPage.Side;
        return (shared, new Rect((x + Edge) / side, (y + Edge) / side, area.Width / side, area.Height / side));
    }

    private static (SharedPage, int X, int Y) FindRoom(int width, int height)
    {
        var state = Current.Value;
        var row = state.Rows.Find(r => r.Height >= height && r.Height <= height * 5 / 4 + 8 && r.Used + width <= SharedPage.Side);
        if (row is null)
        {
            var page = state.Pages.FindIndex(p => p.Used + height <= SharedPage.Side);
            if (page < 0)
            {
                page = state.Pages.Count;
                state.Pages.Add((new SharedPage(), 0));
            }
            var (shared, used) = state.Pages[page];
            state.Rows.Add(row = new Row(page, used, height));
            state.Pages[page] = (shared, used + height);
        }
        row.Used += width;
        return (state.Pages[row.Page].Page, row.Used - width, row.Y);
    }

    private static int Whole(float size) => ((int)MathF.Ceiling(size) + Step - 1) / Step * Step;
}
