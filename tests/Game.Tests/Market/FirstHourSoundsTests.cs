/*
 * Plays one scripted session in the market and then on the farm, and checks that each action is
 * heard. A HeardSounds object takes the place of the sound device and records what the game plays.
 * Most steps go through Tap, which hands a tap to Hear: it empties the record, acts, lets the game
 * run and then looks for the named sounds. The steps lean on each other, since praise, coins,
 * stock and energy gained in one open the buttons used later, so their order matters.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

/// <summary>Everything that a player does in the first hour has its sound.</summary>
[Trait("Process", "Streets")]
public sealed class FirstHourSoundsTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;
    private readonly HeardSounds ears = new();

    [Fact]
    public void EveryActionOfTheFirstHourPlaysItsSound()
    {
        // The recorder has to be in place before the first sale, because sounds played earlier are
        // not in its list.
        Sound.Device = ears;
        var keeper = new Shopkeeper(game);
        var market = SuperMarket.Instance!;

        // The record isn't emptied between these four waits, so the sounds of a single sale can
        // satisfy them all, in whichever order they came.
        foreach (var sound in (string[])["customer-happy", "cash-register", "jinbi", "reward-arrive"])
            game.WaitFor(() => ears.Count(sound) > 0, $"A sale goes without {sound}", 30f);
        Tap("Market_HUD(Clone)/Settings", "tap dialog-open");
        // Escape closes the dialog without a tap on the screen, so only the closing sound is asked
        // for.
        Hear("dialog-close", () => game.Strike(Key.Escape));
        // With this much praise, the Skills button is shown but still locked.
        SuperMarketMgr.AddPrise(110, excuteCallback: true);
        game.Run(6f);
        keeper.CloseDialogs();
        // The locked button still answers the tap, but with the error sound instead of an opening
        // dialog.
        Tap("Market_HUD(Clone)/Skills", "tap error");
        HUD.AdjustCurrency("coin", 20000);
        SuperMarketMgr.AddPrise(60, excuteCallback: true);
        game.Run(6f);
        keeper.CloseDialogs();

        JourneySteps.For(game)["book"]("Work");
        // Running one second less than the film lasts keeps the film on screen for the check that
        // follows. The four seconds after that check then reach about three seconds past its end,
        // where the card can be tapped.
        Tap("Once/Film", "film", VideoScreen.Seconds - 1f);
        // The market is silent during the film.
        Assert.Equal("film", ears.All[^1].Name);
        game.Run(4f);
        Tap("FreeVideo(Clone)/Cards/Two", "gem");

        keeper.CloseDialogs();
        Tap("Market_HUD(Clone)/Storehouse", "tap dialog-open");
        // Going to the second tab and back makes both changes audible and leaves the first kind on
        // show, whose first card is read for the order below.
        Tap("StoreHousePanel(Clone)/Kind2", "tab");
        Tap("StoreHousePanel(Clone)/Kind1", "tab");
        Tap("StoreHousePanel(Clone)/" + StoreHousePanel.instance!.Cards[0].Owner.Name, "tap truck-start");
        keeper.CloseDialogs();

        // Emptying the shelves that sell gives the restocking and upgrade steps below idle shelves
        // to work on, however much the customers have bought so far.
        foreach (var full in market.shelfList.FindAll(static s => s.ShelfState() == MarketShelfState.OnSell))
            full.SoldOut();
        var shelf = market.shelfList.Find(static s => s.goods.Exists(StoreHouseManager.IsHaveStorage))!;
        // One more restock amount goes into the storehouse, so that the shelf can be filled by the
        // tap on its goods.
        StoreHouseManager.addToStorage(shelf.StockedGoods!, shelf.shelfConf!.restockNum);
        Tap("Shelves/" + shelf.Owner.Name, "tap");
        Tap("menu(Clone)/Restock", "tap dialog-open");
        Tap("RestockPanel(Clone)/" + MarketRestockPanel.Instance!.goodItems[0].Owner.Name, "tap shelf-full");
        // Searched only after the restocking, so that the shelf just filled is no longer among the
        // idle ones.
        var other = market.shelfList.Find(static s => s.ShelfState() == MarketShelfState.NONE)!;
        Tap("Shelves/" + other.Owner.Name, "tap");
        Tap("menu(Clone)/Upgrade", "tap dialog-open");
        Tap("ShelfUpgradePanel(Clone)/Buy", "tap upgrade-start");
        // The wait is the action itself, so the sound counts whenever it comes during the upgrade,
        // or in the moment after it.
        Hear("upgrade-done", () => game.WaitFor(() => other.ShelfState() != MarketShelfState.Upgrade, "The shelf stays closed", 300f));

        // Customers may have filled the bar already.
        SuperMarketMgr.Instance.mEnergy = 0;
        MarketNotifications.RaisePopularityChange(0);
        Hear("energy", static () => SuperMarketMgr.AddEnergy(30, excuteCallback: true));
        Tap("Market_HUD(Clone)/Rush/Button", "tap rush-start");
        // The trip through the next steps starts from normal trading, so the test sits out the
        // rush hour first.
        game.WaitFor(static () => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);
        // A level that customers have just brought is celebrated first; the next one needs a lot of praise.
        game.Run(6f);
        Hear("stinger-level-up", static () => SuperMarketMgr.AddPrise(700, excuteCallback: true));
        game.Run(3f);

        // A rush hour that waits isn't announced again with each return from the farm.
        MarketNotifications.RaisePopularityChange(MarketConst.burstNeedEnergy);
        ears.All.Clear();
        // A farm sound asked for in the market must stay silent. The same call is heard further
        // down, once the player stands on the farm.
        GameSounds.PlayOnFarm("sndRooster");
        game.Run(0.5f);
        Assert.Equal(0, ears.Count("rooster"));
        // Either tune may be playing on the farm, so the expected name is taken from the game.
        // With "sndMusicFarm" the next tap must bring three sounds: tap, music-farm and
        // ambience-farm.
        var farmTune = GameSounds.FarmMusic == "sndMusicFarm" ? "music-farm" : "music-winter";
        Tap("Market_HUD(Clone)/Farm", $"tap {farmTune} ambience-farm");
        game.Run(3f);
        Hear("rooster", static () => GameSounds.PlayOnFarm("sndRooster"));
        Tap("dog", "dog");
        Hear("pick-up", () => game.Hold("Haystack_01", 0.8f));
        JourneySteps.For(game)["level"]("4");
        game.Run(1f);
        Tap("Farm_HUD(Clone)/Friends", "tap dialog-open");
        Tap("Friends(Clone)/Cards/Card(Clone)/Visit", "tap music-night", 6f);
        game.Run(4f);
        Tap("Visit_HUD(Clone)/Like", "tap like");
        Tap("Visit_HUD(Clone)/Home", "tap " + farmTune, 6f);
        Tap("Farm_HUD(Clone)/Market", "tap SHOPM_Music_Ambience_Short_Mono ambience-market");
        // The last tap emptied the record before it acted, so this covers just the return to the
        // market.
        Assert.Equal(0, ears.Count("energy"));
        Assert.Equal([], game.TakeErrors());
    }

    private void Tap(string path, string sounds, float seconds = 1.5f) => Hear(sounds, () => game.Tap(path), seconds);

    /// <param name="sounds">The files that must be heard. Sounds of customers may come in between.</param>
    private void Hear(string sounds, Action action, float seconds = 1.5f)
    {
        // Without this, a sound left over from an earlier step could pass for the one expected
        // now.
        ears.All.Clear();
        action();
        game.Run(seconds);
        // "tap dialog-open" asks for two sounds, each at least once. Their order and any others in
        // between don't matter, and a failure lists what was heard instead.
        foreach (var sound in sounds.Split(' '))
            Assert.True(ears.Count(sound) > 0, $"No {sound}, but {string.Join(' ', ears.All)}");
    }
}
