namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>A screen needs two or three; the rest was seen long ago.</summary>
    private const int MostPages = 4;

    /// <summary>Seconds between two times that full pages are emptied.</summary>
    private const double TidyPause = 60.0;

    private static readonly PerRun<State> Current = new(() => new State());

    private sealed class State
    {
        public readonly List<Row> Rows = [];
        public readonly List<(SharedPage Page, int Used)> Pages = [];
        public double LastClear;
    }

    private sealed class Row(int page, int y, int height)
    {
        public readonly int Page = page, Y = y, Height = height;
        public int Used;
    }

    /// <summary>Pictures that are seen from now on fill the pages anew. That takes a moment.</summary>
    public static void Clear()
    {
        var state = Current.Value;
        state.LastClear = Clock.RealTime;
        state.Rows.Clear();
        for (var i = 0; i < state.Pages.Count; i++)
        {
            state.Pages[i].Page.Clear();
            state.Pages[i] = (state.Pages[i].Page, 0);
        }
    }

    /// <summary>Begins anew when many pictures have been shown at one place, as after a walk through all dialogs.</summary>
    public static void Tidy()
    {
        var state = Current.Value;
        if (state.Pages.Count > MostPages && state.Pages[MostPages].Used > 0 && Clock.RealTime > state.LastClear + TidyPause)
            Clear();
    }

    public static (SharedPage, int X, int Y) Add(StoredPicture picture, int halvings)
    {
        var (page, x, y) = FindRoom(picture.Width >> halvings, picture.Height >> halvings);
        page.Expect(picture, halvings, x, y);
        return (page, x, y);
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
}
