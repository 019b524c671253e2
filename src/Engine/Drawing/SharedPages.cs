namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>A screen needs two or three; the rest was seen long ago.</summary>
    private const int MostPages = 4;

    /// <summary>These are never given back: making one stops the picture for a quarter of a second where the processor draws.</summary>
    private const int KeptPages = 3;

    /// <summary>Seconds between two times that full pages are emptied.</summary>
    private const double TidyPause = 60.0;

    private static readonly PerRun<State> Current = new(() => new State());

    private sealed class State
    {
        public readonly List<Row> Rows = [];
        public readonly List<(SharedPage Page, int Used)> Pages = [];
        public double LastClear;
        public bool IsCovered;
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

    /// <summary>The same while something covers the screen: the device makes ready what will be needed.</summary>
    public static void ClearBehindCover()
    {
        Clear();
        var state = Current.Value;
        while (state.Pages.Count < KeptPages)
            AddPage(state);
        state.IsCovered = true;
    }

    /// <summary>The pages to make now, while nobody sees how long that takes.</summary>
    public static IEnumerable<SharedPage> TakeUnmade()
    {
        var state = Current.Value;
        if (!state.IsCovered)
            return [];
        state.IsCovered = false;
        return state.Pages.Select(static one => one.Page).Where(static page => page.IsKept && page.Device is null);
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

    private static void AddPage(State state) => state.Pages.Add((new SharedPage { IsKept = state.Pages.Count < KeptPages }, 0));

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
                AddPage(state);
            }
            var (shared, used) = state.Pages[page];
            state.Rows.Add(row = new Row(page, used, height));
            state.Pages[page] = (shared, used + height);
        }
        row.Used += width;
        return (state.Pages[row.Page].Page, row.Used - width, row.Y);
    }
}
