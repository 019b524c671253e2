namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>Seconds between two times that a full page is emptied: a screen that needs more than one would do so at every frame.</summary>
    private const double Pause = 2.0;

    private static readonly PerRun<State> Current = new(() => new State());

    private sealed class State
    {
        /// <summary>The first holds what a screen needs, twice as wide as the others.</summary>
        public readonly List<SharedPage> Pages = [new SharedPage(SharedPage.Side * 2) { IsKept = true }];
        public double LastClear = double.NegativeInfinity;
        public bool IsFull;
    }

    /// <summary>Pictures that are seen from now on fill the first page anew.</summary>
    public static void Clear()
    {
        var state = Current.Value;
        state.LastClear = Clock.RealTime;
        state.IsFull = false;
        foreach (var page in state.Pages)
            page.Clear();
        state.Pages.RemoveRange(1, state.Pages.Count - 1);
    }

    /// <summary>
    /// Begins anew when a picture of this frame found no room, and most others are no longer seen. True when the frame must be
    /// written again. That is far quicker than another page, and takes no memory.
    /// </summary>
    public static bool MakeRoom()
    {
        if (!Current.Value.IsFull)
            return false;
        Clear();
        return true;
    }

    public static (SharedPage, int X, int Y) Add(StoredPicture picture, int halvings)
    {
        var state = Current.Value;
        foreach (var page in state.Pages)
            if (page.Take(picture, halvings) is var (x, y))
                return (page, x, y);
        state.IsFull = Clock.RealTime > state.LastClear + Pause;
        if (state.IsFull)
            return (state.Pages[0], 0, 0);
        state.Pages.Add(new SharedPage(SharedPage.Side));
        return Add(picture, halvings);
    }
}
