namespace Shopvane.Engine;

/// <summary>
/// Puts the pictures that are really shown into shared textures. All kits together take three hundred megabytes, a
/// screen needs a tenth of that, and pictures in the same texture can be drawn in one call.
/// </summary>
internal static class SharedPages
{
    /// <summary>For this many seconds after the pages were emptied, further pages may open, because the screen needs them.</summary>
    private const double Pause = 2.0;

    /// <summary>Seconds after which it is checked whether the first page is enough again.</summary>
    private const double TidyPause = 60.0;

    private const int FirstWidth = SharedPage.Side * 2, Strip = SharedPage.Side / 4;

    private static readonly PerRun<State> Current = new(() => new State());

    /// <summary>Rises when pictures lose their places.</summary>
    public static int Refills { get; private set; }

    private sealed class State
    {
        /// <summary>The first page holds what a screen normally needs.</summary>
        public readonly List<SharedPage> Pages = [new SharedPage(FirstWidth) { IsKept = true }];
        public double LastFull = double.NegativeInfinity;

        /// <summary>Whether a picture of this frame found no room.</summary>
        public bool IsFull;

        /// <summary>Collects what the frame shows, while it is written just to find that out. Null at other times.</summary>
        public HashSet<(StoredPicture Picture, int Halvings)>? Wanted;

        /// <summary>Places on the first page that were reserved for the pictures in <see cref="Wanted"/>.</summary>
        public readonly Dictionary<(StoredPicture Picture, int Halvings), (int X, int Y)> Reserved = [];

        /// <summary>Whether pictures lie on more than the first page.</summary>
        public bool IsSpread => Pages.Exists(static page => !page.IsKept && page.Pictures.Count > 0);
    }

    /// <summary>Empties all pages. Pictures get new places as they are seen again.</summary>
    public static void Clear()
    {
        Refills++;
        var state = Current.Value;
        state.Reserved.Clear();
        foreach (var page in state.Pages)
            page.Clear();
    }

    /// <summary>
    /// Empties the pages when a picture of this frame found no room, because most others are no longer seen. True
    /// when the frame must be written again: first to learn what it shows, then with places for all of that, the
    /// highest pictures first. This is far quicker than another page, and takes no memory.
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
                    state.Reserved[one] = place;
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
        if (state.Reserved.Remove((picture, halvings), out var place))
            return (state.Pages[0], place.X, place.Y);
        var mayOpen = Clock.RealTime <= state.LastFull + Pause;
        foreach (var page in state.Pages)
            if ((page.IsKept || page.Pictures.Count > 0 || mayOpen) && page.Take(picture, halvings) is var (x, y))
                return (page, x, y);
        state.IsFull = !mayOpen;
        if (state.IsFull)
            return (state.Pages[0], 0, 0);
        // Few pictures end up on further pages, and making a large one holds up the game. So a page is only as large as its first picture, or a strip.
        var (width, height) = (picture.Width >> halvings, picture.Height >> halvings);
        state.Pages.Add(width > Strip ? new SharedPage(width, height) : new SharedPage(Strip));
        return Add(picture, halvings);
    }
}
