/*
 * Checks in which order the book lists its lines, and what its wishes for the next market, more
 * praise or a distant goal say. The constructor brings the shared game to a level and praise at
 * which these lines exist. Tests then change market size, coins or errands, read the lines or open
 * the book, and put the market's values back before they assert, so that a failure doesn't spoil
 * the tests that follow.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>The book begins with what is near.</summary>
[Trait("Process", "Saves")]
public sealed class BookOrderTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    public BookOrderTests(StartedGame started)
    {
        game = started.Play;
        game.GoToTheFarm();
        HUD.SetCurrency("level", 12);
        // Raises the praise to at least 1000. An earlier test may have gone beyond that, in which
        // case 0 is added rather than a negative number.
        SuperMarketMgr.AddPrise(Math.Max(0, 1000 - SuperMarketMgr.Instance.mPrise), excuteCallback: true);
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
    }

    [Fact]
    public void BeforeAMarketThatTakesWeeksTheBookAimsAtTheNextPraiseLevel()
    {
        var market = SuperMarketMgr.Instance;
        var size = market.marketLevel;
        market.marketLevel = MarketLevel.Market_LV_8;
        var lines = Open().Owner.GetAllInChildren<DeedRow>();
        market.marketLevel = size;
        // The wish for praise comes first, and the market that is out of reach for now moves to
        // the very end.
        Assert.Equal(("wish_praise", "wish"), (lines[0].Line.Key, lines[^1].Line.Key));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>No shelf is left to fill. The market costs 10,000 coins, and the next step of a house 1,500.</summary>
    [Theory]
    [InlineData(1500, false, true)]
    [InlineData(11_499, false, false)]
    [InlineData(11_500, true, false)]
    public void TheWayToMorePraiseLeavesTheCoinsForTheNextMarket(int coins, bool leads, bool lacksCoins)
    {
        var (market, hall) = (SuperMarketMgr.Instance, SuperMarket.Instance!);
        var (size, shelves) = (market.marketLevel, hall.shelfList);
        (market.marketLevel, hall.shelfList) = (MarketLevel.Market_LV_3, []);
        HUD.SetCurrency("coin", coins);
        // Reads the wish while the changed size and the empty shelves are in place. With 1,500
        // coins the market itself can't be paid for. With 11,499 it can, but a house would leave
        // 9,999, so nothing leads there. With 11,500 both are covered.
        var wish = UpgradeMarket.Wish().Single();
        (market.marketLevel, hall.shelfList) = (size, shelves);
        Assert.Equal((leads, lacksCoins), (wish.Lead is not null, wish.Hint.Contains("coins", StringComparison.Ordinal)));
        Assert.EndsWith("Every sale earns praise, and so do houses.", wish.Hint);
    }

    /// <summary>First a place to explore, and later something for the farm. What takes weeks doesn't stand above all that can be done today.</summary>
    [Fact]
    public void AfterTheLargestMarketThereIsStillSomethingToSaveFor()
    {
        var market = SuperMarketMgr.Instance;
        var size = market.marketLevel;
        market.marketLevel = MarketLevel.Market_LV_10;
        HUD.SetCurrency("coin", 0);
        var place = LaterWish.Deeds().Single();
        // Exactly the price is enough: the hint becomes empty and the line leads to the place.
        HUD.SetCurrency("coin", place.Goal);
        var now = LaterWish.Deeds().Single();
        var plot = LandExpansionManager.Instance!.GetWildLand().First(static plot => plot.dc_plotContains == "POI:Sunny_Glade_01");
        // At this price the same place counts as far away.
        plot.unlockCoins = 5_000_000;
        var far = LaterWish.Deeds().Single();
        plot.unlockCoins = place.Goal;
        // With no land left to open, the wish turns to something for the farm.
        LandExpansionManager.Instance.TakeAllExpansions();
        var thing = LaterWish.Deeds().Single();
        market.marketLevel = size;
        // The coins have changed several times since, yet the first deed still says 380: a deed
        // keeps the words it was made with.
        Assert.Equal(("Sunny Glade: level 4", "Still missing: 380 coins", false), (place.Text, place.Hint, place.Lead is not null));
        Assert.Equal(("", true), (now.Hint, now.Lead is not null));
        Assert.Equal((false, true), (place.IsFar, far.IsFar));
        Assert.StartsWith("A dream for your farm: ", thing.Text);
    }

    [Fact]
    public void TheBestRewardStandsFirst()
    {
        // Neither errand has a target, so at 0 of 0 both are ready. The better one is second in
        // the list and has to be moved up.
        RandomMissionManager.Instance!.dailyMissionDatas =
        [
            new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered },
            new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered, missionName = "best", rewardgrade = 4 },
        ];
        var errands = BookNow.Gather().FindAll(static line => line.IsReady && line.Key.StartsWith("errand_", StringComparison.Ordinal));
        Assert.EndsWith("best", errands[0].Key);
    }

    [Fact]
    public void AfterCollectingAllTheStoryLeadsAgain()
    {
        RandomMissionManager.Instance!.dailyMissionDatas =
        [
            new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered },
            new RandomMission { missionType = (int)RandomMissionType.Income },
        ];
        var book = Open();
        // Some rewards open a window of their own. The others are collected after that.
        var window = WQGenericDialog.Open("", "", "OK", null)!;
        book.OnCollectAll();
        game.Run(1f);
        WQUIManager.CloseDialog(window.Owner, immediately: true);
        game.Run(1f);
        var first = FirstToDo(book);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // A page that has just been opened begins with the story.
        Assert.Equal(FirstToDo(Open()), first);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PrizesLieNeitherOverOneAnotherNorAcrossAWindowThatOpensWithThem(bool opensWindow)
    {
        RandomMissionManager.Instance!.dailyMissionDatas = [new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered }];
        var book = Open();
        // Subscribed before collecting, because the first sound of the collection triggers it.
        WQEngineNotifications.Sound += Celebrate;
        book.OnCollectAll();
        game.Run(0.1f);
        // The amount of 77 picks out this prize among those that fly at the same time.
        Assert.False(SceneObject.FindAll<WQDoober>().Single(static prize => prize.Amount == 77).FlyText);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // Stands for a reward that is celebrated.
        void Celebrate(string sound)
        {
            // Unsubscribes before it gives the prize, whose own sound would otherwise call this
            // again.
            WQEngineNotifications.Sound -= Celebrate;
            if (opensWindow)
                WQGenericDialog.Open("", "", "OK", null);
            Prizes.Give("coin", 77, "", default);
        }
    }

    /// <summary>It also says what opening the shop pays.</summary>
    [Fact]
    public void TheNextShopOfTheStreetIsNamedOnceThePlayerHasHalfOfItsPrice()
    {
        const string Shop = "maintask_6";
        // The shop costs 550 coins, so half is 275: with 274 there is no line, with 500 it says
        // that 50 are missing, and with 550 nothing delays it.
        HUD.SetCurrency("coin", 274);
        Assert.Null(BookNow.LineOf(Shop));
        HUD.SetCurrency("coin", 500);
        var line = BookNow.LineOf(Shop)!;
        Assert.Equal(("Open Good Morning Diner", "Still missing: 50 coins"), (line.Main.Text, line.Main.Delay()?.Words));
        Assert.Contains(line.Rewards, static reward => reward.Item == "coin");
        HUD.SetCurrency("coin", 550);
        Assert.Null(BookNow.LineOf(Shop)!.Main.Delay());
    }

    /// <summary>
    /// Skips wishes and rewards that wait, and fails if no other line is left.
    /// </summary>
    private static string FirstToDo(BookNow book) =>
        book.Owner.GetAllInChildren<DeedRow>().Find(static row => !row.Line.IsWish && !row.Line.IsReady)!.Line.Key;

    private BookNow Open()
    {
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        return book;
    }
}
