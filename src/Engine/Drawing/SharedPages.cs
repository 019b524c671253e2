namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>The first holds what a screen needs, twice as wide as the others. More than two of those were filled long ago.</summary>
    private const int MostPages = 3;

    /// <summary>Seconds between two times that full pages are emptied.</summary>
    private const double TidyPause = 60.0;

    private static readonly PerRun<State> Current = new(() => new State());

    private sealed class State
    {
        public readonly List<SharedPage> Pages = [new SharedPage(SharedPage.Side * 2) { IsKept = true }];
        public double LastClear;
    }

    /// <summary>Pictures that are seen from now on fill the pages anew. That takes a moment.</summary>
    public static void Clear()
    {
        var state = Current.Value;
        state.LastClear = Clock.RealTime;
        foreach (var page in state.Pages)
            page.Clear();
    }

    /// <summary>Begins anew when many pictures have been shown at one place, as after a walk through all dialogs.</summary>
    public static void Tidy()
    {
        var state = Current.Value;
        if (state.Pages.Count > MostPages && state.Pages[MostPages].Pictures.Count > 0 && Clock.RealTime > state.LastClear + TidyPause)
            Clear();
    }

    public static (SharedPage, int X, int Y) Add(StoredPicture picture, int halvings)
    {
        var pages = Current.Value.Pages;
        foreach (var page in pages)
            if (page.Take(picture, halvings) is var (x, y))
                return (page, x, y);
        pages.Add(new SharedPage(SharedPage.Side));
        return Add(picture, halvings);
    }
}
