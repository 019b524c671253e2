namespace Shopvane.Engine;

/// <summary>
/// Gathers the pictures that are really shown: the kits fill three hundred megabytes, a screen needs a tenth of that, and
/// pictures that lie together are drawn together.
/// </summary>
internal static class SharedPages
{
    /// <summary>Seconds after a full page was emptied, in which more pages may open: the screen needs them.</summary>
    private const double Pause = 2.0;

    /// <summary>Seconds until it is tried whether the first page will do again.</summary>
    private const double TidyPause = 60.0;

    private const int FirstWidth = SharedPage.Side * 2, Strip = SharedPage.Side / 4;

    private static readonly PerRun<State> Current = new(() => new State());

    /// <summary>Rises when pictures lose their places.</summary>
    public static int Round { get; private set; }

    private sealed class State
    {
        /// <summary>The first holds what a screen needs.</summary>
        public readonly List<SharedPage> Pages = [new SharedPage(FirstWidth) { IsKept = true }];
        public double LastFull = double.NegativeInfinity;

        /// <summary>A picture of this frame found no room.</summary>
        public bool IsFull;

        /// <summary>While it is only asked what the frame shows.</summary>
        public HashSet<(StoredPicture Picture, int Halvings)>? Wanted;

        /// <summary>The places that were then laid out on the first page.</summary>
        public readonly Dictionary<(StoredPicture Picture, int Halvings), (int X, int Y)> Kept = [];

        /// <summary>Pictures lie on more than the first page.</summary>
        public bool IsSpread => Pages.Exists(static page => !page.IsKept && page.Pictures.Count > 0);
    }

    /// <summary>Pictures that are seen from now on fill the first page anew.</summary>
    public static void Clear()
    {
        Round++;
        var state = Current.Value;
        state.Kept.Clear();
        foreach (var page in state.Pages)
            page.Clear();
    }

    /// <summary>
    /// Begins anew when a picture of this frame found no room, for most others are no longer seen. True when the frame must be written again:
    /// first to learn what it shows, then with all of that laid out, the highest first. That is far quicker than another page, and takes no memory.
    /// </summary>
    public static bool MakeRoom()
    {
        var state = Current.Value;
        if (state.Wanted is { } wanted)
        {
            state.Wanted = null;
            Clear();
            foreach (var one in wanted.OrderByDescending(static one => one.Picture.Height >> one.Halvings))
                if (state.Pages[0].Take(one.Picture, one.Halvings) is { } place)
                    state.Kept[one] = place;
            return true;
        }
        if (!state.IsFull && !(state.IsSpread && Clock.RealTime > state.LastFull + TidyPause))
            return false;
        (state.IsFull, state.LastFull, state.Wanted) = (false, Clock.RealTime, []);
        Clear();
        return true;
    }

    public static (SharedPage, int X, int Y) Add(StoredPicture picture, int halvings)
    {
        var state = Current.Value;
        if (state.Wanted is { } wanted)
        {
            wanted.Add((picture, halvings));
            return (state.Pages[0], 0, 0);
        }
        if (state.Kept.Remove((picture, halvings), out var kept))
            return (state.Pages[0], kept.X, kept.Y);
        var mayOpen = Clock.RealTime <= state.LastFull + Pause;
        foreach (var page in state.Pages)
            if ((page.IsKept || page.Pictures.Count > 0 || mayOpen) && page.Take(picture, halvings) is var (x, y))
                return (page, x, y);
        state.IsFull = !mayOpen;
        if (state.IsFull)
            return (state.Pages[0], 0, 0);
        // Little comes here, and a large page stops the picture while it is made: one is as large as what needs it, and at least a strip.
        var (width, height) = (picture.Width >> halvings, picture.Height >> halvings);
        state.Pages.Add(width > Strip ? new SharedPage(width, height) : new SharedPage(Strip));
        return Add(picture, halvings);
    }
}
