/*
 * Holds the table of interruptions that a test can put into the middle of a player's work, such as
 * a trip, a restart, a failed save or a change of date. SeamPair looks one up by name, starts the
 * game's clock at its Begin and calls its Happen with the player's Hands while the work is under
 * way. An entry may leave the game restarting or with a window open, so the caller has to bring
 * the player back with Hands.Arrive. HasNewBooks tells the caller to start its bookkeeping afresh
 * afterwards.
 */
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Something that can come between the steps of what a player does.</summary>
/// <param name="Happen">Makes it happen.</param>
/// <param name="Begin">The time at which the game begins.</param>
internal sealed record Between(Action<Hands> Happen, DateTime Begin)
{
    /// <summary>
    /// Both are in seconds. An entry for a wrong clock shifts Begin by one of them and restarts
    /// with the opposite shift, so that the game is saved under the wrong time and comes back close
    /// to Today.
    /// </summary>
    private const int WeeksAhead = 60 * 86400, Day = 86400;

    /// <summary>Seconds after which the game has saved by itself.</summary>
    private const float UntilSaved = 17f;

    /// <summary>A Friday during an event; 60 days later there is another one.</summary>
    public static readonly DateTime Today = new(2026, 7, 24, 11, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Also a key of All. SeamPair compares with it to leave out the checks that need the old farm
    /// or the unfinished work.
    /// </summary>
    public const string NewGame = "the whole game begins anew";

    /// <summary>Errors that say so are no fault of the game.</summary>
    public const string FullDisk = "The disk is full";

    private Between(Action<Hands> happen)
        : this(happen, Today)
    {
    }

    /// <summary>Whether the books must begin again, because the game did or has forgotten what wasn't saved.</summary>
    public bool HasNewBooks { get; private init; }

    /// <summary>
    /// Has to stay below Today: static initializers run from top to bottom, and the short
    /// constructor reads Today while this table is built.
    /// </summary>
    public static IReadOnlyDictionary<string, Between> All { get; } = new OrderedDictionary<string, Between>
    {
        ["the farm"] = new(static player =>
        {
            player.GoToTheFarm();
            player.Game.Run(5f);
            player.GoToTheMarket();
        }),
        ["a friend's farm"] = new(static player =>
        {
            player.PutAside();
            Haoyou.Visit(Haoyou.friendInfoDic.Values.First());
            player.Game.WaitFor("Visit_HUD(Clone)/Home", 60f);
            player.Game.Run(8f);
            player.GoToTheMarket();
        }),
        ["a friend's market"] = new(static player =>
        {
            player.PutAside();
            MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance!.lstPlayersConf[0].uid, VisitFocusArea.Market);
            player.Game.WaitFor("Market_HUD(Clone)/Home", 60f);
            player.Game.Run(8f);
            player.GoToTheMarket();
        }),
        ["closed"] = new(static player => player.Game.SaveAndRestart(600)),
        ["killed"] = new(static player =>
        {
            // Waits for the game's own save, since the kill that follows keeps only what was saved
            // by then.
            player.Game.Run(UntilSaved);
            player.Game.KillAndRestart(60);
        }) { HasNewBooks = true },
        ["a full disk"] = new(static player =>
        {
            // Each save that reaches the probe now fails. The probe is removed before the second
            // wait, so that a later save can succeed before the game is killed. SeamPair leaves
            // errors with this message out of its faults.
            AtomicFile.Probe = static () => throw new IOException(FullDisk);
            player.Game.Run(UntilSaved);
            AtomicFile.Probe = null;
            player.Game.Run(UntilSaved);
            player.Game.KillAndRestart(60);
        }) { HasNewBooks = true },
        ["no network"] = new(static player =>
        {
            JourneySteps.All["network"]("off");
            player.Game.Run(UntilSaved);
            JourneySteps.All["network"]("on");
        }),
        ["an hour's sleep"] = new(static player => player.Game.Skip(3600)),
        ["the clock was 60 days ahead"] = new(static player => player.Game.SaveAndRestart(-WeeksAhead), Today.AddSeconds(WeeksAhead)),
        ["the clock was a day behind"] = new(static player => player.Game.SaveAndRestart(Day), Today.AddSeconds(-Day)),
        ["midnight"] = Midnight(Today, Today.AddDays(1)),
        ["Monday"] = Midnight(Today.AddDays(2), Today.AddDays(3)),
        ["New Year"] = Midnight(new DateTime(2026, 12, 26, 12, 0, 0, DateTimeKind.Utc), new DateTime(2027, 1, 1)),
        ["a new level"] = new(static player =>
        {
            // Adds the next level's whole requirement to the experience already there, so nobody
            // has to work out what is missing.
            InventoryHelper.AddItem("currency", "xp", WQProtoDatabase.GetProtoLevelForLevel(WQLevelManager.CurLevel + 1)!.xpRequirement, "");
            player.Game.Run(6f);
        }),
        ["another window"] = new(static player =>
        {
            WQUIManager.Instance!.OpenCustomDialog<HelpDialog>();
            player.Game.Run(3f);
        }),
        ["a new language"] = new(static player =>
        {
            // Takes the first code that isn't in use: en_US when the game is in zh_CN, otherwise
            // zh_CN.
            PlayerLanguage.Choose(Array.Find(["zh_CN", "en_US"], static code => code != VLocManager.Instance!.Locale)!);
            WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
            WQGameManager.Reload();
        }),
        ["another window size"] = new(static player =>
        {
            player.Game.Resize(1024, 768);
            player.Game.Run(3f);
        }),
        [NewGame] = new(static player =>
        {
            var question = WQUIManager.Instance!.OpenCustomDialog<ResetProgressDialog>()!;
            player.Game.Run(1f);
            question.Input!.Text = "RESET";
            question.OnResetPlayerClick();
            // Waits until the old game counts as not started. Otherwise Hands.Arrive, which waits
            // for Finished, could take the old game for the new one.
            player.Game.WaitFor(static () => !WQStartupManager.Finished, "The game does not begin anew");
        }) { HasNewBooks = true },
    };

    /// <summary>The game stays open while a new day begins.</summary>
    private static Between Midnight(DateTime begin, DateTime day) => new(player =>
    {
        const int Evening = 5;
        // Stops five seconds before midnight in UTC, and the run of 15 s then crosses it and plays
        // ten seconds of the new day. From 11:00 to the next midnight that is 46800 - 5 = 46795 s.
        // The clock must still be before that day.
        Clock.Source.Advance((day.Date - Clock.UtcNow).TotalSeconds - Evening);
        player.Game.Run(Evening + 10f);
    }, begin);
}
