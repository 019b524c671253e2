/*
 * Tests whether a piece of a player's work survives an interruption, and returns the faults as
 * lines of text. Settle has to prepare a saved game first; each Play then works on its own copy of
 * it. A pair starts the work, lets the interruption happen at a moment that the seed decides,
 * passes a day, and compares farm, books and saved game with what they should be. Ask turns
 * exceptions into faults: the early steps end the pair when they fail, while the later checks run
 * regardless, so one pair can report several faults.
 */
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Begins something, lets something else come between, and waits for a day. Then every pair has to pass the same checks.</summary>
internal sealed class SeamPair : IDisposable
{
    private const int FramesADrawing = 60, Level = 14;

    /// <summary>Whatever comes between comes at a random moment within this many seconds.</summary>
    private const float Span = 6f;

    private readonly PlayerFolder folder = new();
    private readonly GameDriver game;
    private readonly Hands player;
    private readonly Between between;
    private readonly string name;
    private readonly Random luck;

    private SeamPair(string settled, string underWay, string comes, int seed)
    {
        (name, between, luck) = (underWay, Between.All[comes], new Random(seed));
        // The copy has to be in place before the driver launches the game, which is to begin from
        // it.
        PlayerFolder.Copy(settled, Paths.Data);
        game = new GameDriver(Launch.Begin, begin: between.Begin) { DrawEvery = FramesADrawing };
        player = new Hands(game);
    }

    /// <summary>Prepares the saved game that all pairs begin with. The player has everything that any of them needs.</summary>
    public static void Settle(string folder)
    {
        Paths.Data = folder;
        // Starts two hours early, so that the time spent on preparing still lies before Today,
        // when most pairs begin.
        using var game = new GameDriver(Launch.Begin, begin: Between.Today.AddHours(-2)) { DrawEvery = FramesADrawing };
        SettledPlayer.Prepare(game, Level);
        // Makes the market two sizes larger, with room for orders.
        for (var grown = 0; grown < 2; grown++)
        {
            MarketHud.Instance!.UpgradeToNext();
            game.Run(8f);
        }
        while (!StoreHouseManager.isMaxLevel)
            StoreHouseManager.StorageLevelAdd();
        Hands.Have("coin", 100_000);
        Hands.Have("key", 500);
        PocketMoney.Instance!.PayIn(10_000);
        FullFarm.Build(UnderWay.Glade);
        FullFarm.Build(UnderWay.Cow);
        HeroManager.Instance!.SpawnAndIntroduceLocalHero(UnderWay.Explorer);
        HeroManager.Instance.SpawnAndIntroduceLocalHero(UnderWay.Groom);
        game.Run(3f);
        game.SaveAndRestart(60);
        // Lets everything that new levels bring pass before anything begins.
        var player = new Hands(game);
        player.Arrive();
        player.GoToTheFarm();
        game.Run(40f);
        player.GoToTheMarket();
        game.Run(20f);
        player.GoToTheMarket();
    }

    /// <returns>What went wrong.</returns>
    public static IReadOnlyList<string> Play(string settled, string underWay, string comes, int seed)
    {
        using var pair = new SeamPair(settled, underWay, comes, seed);
        return pair.Play(comes);
    }

    public void Dispose()
    {
        // The game goes first, because it may still be using files in the folder.
        game.Dispose();
        folder.Dispose();
    }

    private List<string> Play(string comes)
    {
        List<string> faults = [];
        // The work is a sequence that is moved on by hand. The first MoveNext begins it, and
        // Current then holds the changes to expect on the farm; the second, after the day, lets it
        // finish.
        var work = UnderWay.All[name](player).GetEnumerator();
        if (!Ask("the start", player.Arrive))
            return faults;
        var books = new MarketBooks(game);
        // Taken before the work begins, so that what the work changes shows up in the comparison.
        var world = Belongings.World();
        if (!Ask("the beginning", () => work.MoveNext()))
            return faults;
        // From 0 up to 6 s; a draw of 0.25 waits 1.5 s. The same seed gives the same moment again.
        game.Run(luck.NextSingle() * Span);
        if (!Ask(comes, () =>
            {
                between.Happen(player);
                player.Arrive();
            }))
            return faults;
        // The old books include things that the interruption may have undone, so counting starts
        // again from the state after it.
        if (between.HasNewBooks)
            books = new MarketBooks(game);
        var isAnew = comes == Between.NewGame;
        Ask("a day", PassADay);
        if (!isAnew)
            Ask("the farm", () => Compare(world, work.Current));
        Ask("the books", books.CheckRoughly);
        if (!isAnew)
            Ask("its end", () => work.MoveNext());
        Ask("the saved game", CompareSave);
        foreach (var error in game.TakeErrors().Where(static error => !error.Contains(Between.FullDisk)))
            faults.Add($"the log: {error}".ReplaceLineEndings(" "));
        return faults;

        bool Ask(string what, Action question)
        {
            try
            {
                question();
                return true;
            }
            catch (Exception e)
            {
                // A JourneyException needs only its message and where the player is; anything else
                // is written out whole with its stack. Line ends become spaces, so each fault
                // stays on one line.
                faults.Add($"{what}: {(e is JourneyException ? $"{e.Message} ({WayHome.Describe()})" : e)}".ReplaceLineEndings(" "));
                return false;
            }
        }
    }

    private void PassADay()
    {
        // Two halves of 8 hours from the market and 4 from the farm make 24 hours. The 8 s before
        // each skip let the game run in that place first.
        for (var part = 0; part < 2; part++)
        {
            player.GoToTheMarket();
            game.Run(8f);
            game.Skip(8 * 3600);
            player.GoToTheFarm();
            game.Run(8f);
            game.Skip(4 * 3600);
        }
        player.GoToTheMarket();
        game.Run(4f);
    }

    /// <summary>Checks that the game comes back as it was closed.</summary>
    private void CompareSave()
    {
        player.GoToTheMarket();
        var world = Belongings.World();
        var (before, after) = (Belongings.Count(), (SortedDictionary<string, int>?)null);
        game.SaveAndRestart();
        // Counts at the moment of loading, before further play can change anything. The handler is
        // added after the restart call, so loading must not be over by then, or the wait below
        // gives up.
        WQEngineNotifications.GameDidLoad += () => after = Belongings.Count();
        game.WaitFor(() => after is not null, "It does not load", 60f);
        if (Belongings.Differences(before, after!) is { Length: > 0 } changes)
            throw new JourneyException(changes);
        player.Arrive();
        // The second comparison comes after arrival and allows no change at all.
        Compare(world, "");
    }

    /// <param name="expected">The changes that there should be, as <see cref="Belongings.Differences"/> writes them.</param>
    private static void Compare(SortedDictionary<string, int> before, string expected)
    {
        var changes = Belongings.Differences(before, Belongings.World());
        // Compares text with text, so the expected changes must match in wording and order too.
        Hands.Must(changes == expected, $"{changes} instead of {(expected.Length > 0 ? expected : "nothing")}");
    }
}
