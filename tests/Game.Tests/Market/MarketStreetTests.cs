/*
 * Tests the shops, houses and street of the market in a running game. The fixture starts one game
 * for the whole class, so coins, praise and bought buildings carry over from test to test. The
 * tests therefore mostly use different buildings, compare with values read just before, and put
 * back settings such as the hour. Buy and Pay purchase a building through its panel, and
 * GameDriver lets game time pass so that effects can finish.
 */
using System.Numerics;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class MarketStreetTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static int Coins => InventoryHelper.CountOf("coin");

    [Fact]
    public void BoughtShopSavesUpAtLeastTwoHoursOfCoins()
    {
        var shop = Array.Find(MarketShopsManager.Instance!.MarketShops, static s => s.shopCategory == ShopCategory.Breakfast)!;
        Buy(shop);
        Assert.Equal((1, 1), (shop.ShopData!.curLevel, shop.ShopData.state));
        Assert.False(shop.Lock!.Active || shop.bubble.Active);
        var row = shop.ShopData.CurShopConf!;

        // Five hours pass, but only two hours of earnings are demanded below, so the shop may stop
        // saving in between.
        game.Skip(5 * 3600);
        game.Run(1f);
        Assert.True(shop.bubble.Active);
        Assert.True(HudEntry.Find("Shops", HudPlace.Market).Waiting!() > 0, "The map does not show it");
        // The book lists the earnings, and can collect them.
        var deed = Assert.Single(MarketBuilding.Deeds());
        var (earned, before) = (deed.Rewards.Single(static reward => reward.Item == "coin").Amount, Coins);
        // 7200 seconds are two hours. If a shop yielded 5 coins every 600 seconds, that would be
        // 7200 / 600 * 5 = 60 coins.
        Assert.True(earned >= 7200 / row.outputTime * row.currency);
        deed.Collect!(shop.Owner);
        // Collected coins take a moment to be counted, so the balance is read only after this.
        game.Run(6f);
        // The coins for what the shelves sold in those hours arrive at the same time.
        Assert.InRange(Coins - before, earned, earned + 1000);
        Assert.False(shop.bubble.Active);
        Assert.Empty(MarketBuilding.Deeds());
    }

    [Fact]
    public void AClosedShopShowsWhetherThePlayerCanPayForIt()
    {
        SuperMarketMgr.AddPrise(1000, excuteCallback: true);
        game.Run(0.1f);
        var shop = Array.Find(MarketShopsManager.Instance!.MarketShops, static s => s.shopCategory == ShopCategory.Movie)!;
        var price = shop.Lock!.GetInChildren<PriceTag>(includeInactive: true)!.Get<Label>()!;
        // One coin too few, then exactly enough. No game time passes between the two colours, so
        // the label has to react to the change of currency itself.
        HUD.SetCurrency("coin", 97_999);
        var tooDear = price.color;
        HUD.SetCurrency("coin", 98_000);
        Assert.Equal("98,000", price.Text);
        Assert.NotEqual(tooDear, price.color);
    }

    [Fact]
    public void AHouseBringsCustomersAndPraise()
    {
        var house = MarketHousesManager.Instance!.MarketHouses[0];
        Buy(house);
        Assert.Equal(house.HouseData!.CurHouseConf!.population, MarketHousesManager.Instance.GetPopulations());
        Assert.NotNull(house.wayPoint);

        game.Skip(house.HouseData.CurHouseConf.ProduceTime);
        game.Run(1f);
        var praise = SuperMarketMgr.Instance.mPrise;
        house.OnCollect();
        // The praise counts at once, even if the game is closed while it is still flying.
        Assert.Equal(praise + house.HouseData.CurHouseConf.haoping, SuperMarketMgr.Instance.mPrise);
        game.Run(6f);
        Assert.True(SuperMarketMgr.Instance.mPrise >= praise + house.HouseData.CurHouseConf.haoping);
    }

    [Fact]
    public void StreetIsDarkAtNightButPeopleInsideTheHallAreLit()
    {
        SceneObject.FindFirst<DayNightCycle>()!.Hour = 23f;
        var market = SuperMarket.Instance!;
        // Stands in for any person in the market. InAndOut provides the shade that depends on
        // where its owner is.
        var somebody = new SceneObject("Somebody", market.m_LiyiParent!.Parent).Add<InAndOut>();
        game.Run(1f);
        // Four places are compared: the street, a spot near the entrance that is a little
        // brighter, the hall at full brightness, and a spot level with the hall but beyond its
        // wall, which is as dark as the street.
        var street = BrightnessAt(0f, -240f);
        Assert.InRange(street, 0.5f, 0.8f);
        Assert.InRange(BrightnessAt(0f, -30f), street + 0.05f, 0.95f);
        Assert.Equal(1f, BrightnessAt(0f, 100f));
        Assert.Equal(street, BrightnessAt(market.walls.X - 100f, 100f));
        // Other tests share this game, so the extra person goes and it becomes noon again.
        EngineObject.Destroy(somebody.Owner);
        SceneObject.FindFirst<DayNightCycle>()!.Hour = 12f;

        float BrightnessAt(float x, float y)
        {
            somebody.Owner.LocalPosition = new(x, y, 0f);
            // Read straight after the move, with no frame in between, so the shade must follow the
            // position at once. Red alone serves as the measure.
            return somebody.Shade.R;
        }
    }

    [Fact]
    public void BoughtShopStillEarnsAfterAQuickRestartAndAWrongClock()
    {
        // Looks the shop up anew at each call, because the restart replaces the objects of the
        // market.
        static MarketShopControl Shop() => Array.Find(MarketShopsManager.Instance!.MarketShops, static s => s.shopCategory == ShopCategory.Barber)!;
        // Uses Pay rather than Buy, so that the game restarts before the purchase has had time to
        // play out.
        Pay(Shop());
        game.SaveAndRestart();
        game.WaitFor(() => MarketShopsManager.Instance != null, "The market does not open again", 60f);
        game.Run(5f);
        Assert.Equal((1, 1), (Shop().Data.Level, Shop().Data.state));

        // Pretends that the earnings began 30 days from now, as after a clock was set back. The
        // second that follows lets the shop notice. If it kept that date, the hour skipped next
        // would earn nothing.
        Shop().Data.EarningSince = WQTime.CurrentUnix() + 30 * 86400;
        game.Run(1f);
        game.Skip(3600);
        game.Run(1f);
        Assert.True(Shop().bubble.Active);
    }

    [Fact]
    public void BuildingsAreFreeDuringAMandatoryLesson()
    {
        var house = MarketHousesManager.Instance!.MarketHouses[3];
        var panel = WQUIManager.Instance!.OpenCustomDialog<MarketJzUpGradePanel>()!;
        panel.SetUp(MarketJzCategory.House, house);
        game.Run(1f);
        var (card, coins) = (panel.CardOf(house)!, Coins);
        // Lessons are mandatory only while the card is set up. The offer made then still holds
        // when the button is pressed, and no coins are taken.
        FTUEManager.SetOnRails(true);
        card.SetUp(house, panel);
        FTUEManager.SetOnRails(false);
        Assert.Equal(GameText.Of("VFreeUnlock"), card.lblCost.Text);
        card.OnUpGrade();
        Assert.Equal((1, coins), (house.Data.Level, Coins));
        // Gives the panel time to close before another test uses the game.
        game.Run(5f);
    }

    /// <summary>On the way to a new building, no key leads the player away, and a second camera move still completes the first.</summary>
    [Fact]
    public void CameraMoveToANewBuildingAlwaysCompletes()
    {
        var building = MarketHousesManager.Instance!.MarketHouses[1];
        var isThere = false;
        SuperMarket.Instance!.CameraFollow(building.Owner, 0.8f, callback: () => isThere = true);
        game.Strike(Key.Tab);
        // Far less than the 0.8 seconds of the move, so the first move is still under way when the
        // second begins.
        game.Run(0.1f);
        Assert.False(CloudTransition.flag);
        Assert.False(isThere);
        MarketSpringBg.Get(SuperMarket.Instance.Bg)!.DoAction(building.Owner, 0.1f);
        // No game time passes after DoAction, so starting the second move must itself run the
        // first one's callback and lift the mask.
        Assert.True(isThere);
        Assert.False(MarketHud.IsMasked);
    }

    /// <summary>A guest goes there at once, and the lesson doesn't hold up the player.</summary>
    [Fact]
    public void OpeningTheBreakfastShopBringsAGuestAndEndsItsLesson()
    {
        const string lesson = "QST_FTUE_SuperMarket_Breakfast";
        // The lesson may already be complete in this shared game, and then it would not start
        // again.
        WQQuestManager.ResetQuest(WQQuestManager.Instance!.GetQuest(lesson)!);
        var shop = Array.Find(MarketShopsManager.Instance!.MarketShops, static s => s.shopCategory == ShopCategory.Breakfast)!;
        MarketNpcBuyer? guest = null;
        MarketNotifications.BuyerEnterShop += Enter;
        // Unlocks the shop as the game does: at the end of a camera move that blocks all touches.
        SuperMarket.Instance!.CameraFollow(shop.Owner, 0.1f, callback: () => shop.Improve(JzUpgradeType.Unlock));
        game.WaitFor(() => guest != null, "Nobody comes for breakfast", 30f);
        // The event is static and would otherwise keep calling this test's handler. Enter is a
        // named function so that it can be removed.
        MarketNotifications.BuyerEnterShop -= Enter;
        game.WaitFor(() => MarketGuideManager.IsQuestCompleted(lesson), "The lesson goes on", 5f);
        // The sales from the start of the test are shown now.
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        // Opening the book by a tap shows that nothing blocks touches any more.
        game.Tap("Market_HUD(Clone)/Book");
        game.WaitFor(static () => WQUIManager.Instance!.TopWindow != null, "The book stays shut", 3f);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        void Enter(MarketNpcBuyer buyer) => guest = buyer;
    }

    [Fact]
    public void FirstRecipeNoteStartsALessonPointingToTheFactoryWhereLaterOnesFly()
    {
        foreach (var lesson in (string[])["QST_FTUE_SuperMarket_Factory_01", "QST_FTUE_SuperMarket_Factory_02"])
            WQQuestManager.ResetQuest(WQQuestManager.Instance!.GetQuest(lesson)!);
        SuperMarketMgr.AddPrise(1500, excuteCallback: true);
        LocalServices.JourneySteps.All["stock"]("");
        var shop = Array.Find(MarketShopsManager.Instance!.MarketShops, static s => s.shopCategory == ShopCategory.Movie)!;
        (shop.Data.Level, shop.Data.state) = (1, 1);
        CollectUntil(static () => MarketGuideManager.IsQuestActived("QST_FTUE_SuperMarket_Factory_01"));
        game.WaitFor(static () => BouncyArrow.Target?.Name == "Factory", "Nothing points at the factory", 10f);
        game.WaitFor(MarketGuideManager.IsFactoryComplete, "The lesson does not end", 60f);

        // Later notes fly to the factory by themselves.
        game.Run(3f);
        SceneObject? note = null;
        CollectUntil(() => (note = SceneObject.FindAll<MyDoober>().Find(static one => one.resourceType == "YJ_A")?.Owner.Children[0]) != null);
        Assert.NotNull(note);
        var miss = default(Vector3);
        // Measures the distance, then runs a short step, until the note is destroyed and compares
        // equal to null. What remains in miss is the distance just before the end, which shows
        // where the note arrived.
        for (var factory = SceneObject.FindActive("Factory")!; note != null; game.Run(0.02f))
            miss = note.Position - factory.Position;
        Assert.InRange(new Vector2(miss.X, miss.Y).Length(), 0f, 0.1f);

        // One collection in ten brings a recipe note.
        void CollectUntil(Func<bool> isDone)
        {
            // With a chance of one in ten, 60 visits without a note happen about twice in a
            // thousand runs (0.9 to the power of 60).
            for (var visit = 0; visit < 60 && !isDone(); visit++)
            {
                // Moves the start of earning back two hours, so that each visit finds something to
                // collect.
                shop.Data.EarningSince = WQTime.CurrentUnix() - 7200;
                shop.OnCollect();
                game.Run(0.5f);
            }
        }
    }

    /// <summary>Buys a building through its panel, as a player would.</summary>
    private void Buy(MarketBuilding building)
    {
        Pay(building);
        game.Run(2f);
        // The level is checked before the panel has to be gone, as closing takes longer than the
        // purchase.
        Assert.Equal(1, building.Data.Level);
        game.Run(3f);
        // The panel has closed, so the new building can be seen.
        Assert.Null(SceneObject.FindFirst<MarketJzUpGradePanel>());
    }

    private void Pay(MarketBuilding building)
    {
        var price = building.Data.Now!.Price.amount;
        // Adds exactly the price, so the purchase does not depend on what earlier tests left over.
        InventoryHelper.Currency!.Add("coin", price, "");
        var panel = WQUIManager.Instance!.OpenCustomDialog<MarketJzUpGradePanel>()!;
        panel.SetUp(building is MarketShopControl ? MarketJzCategory.Shop : MarketJzCategory.House);
        game.Run(1f);
        var card = panel.Owner.GetAllInChildren<MarketJzUpGradeItem>().First(c => c.lblName.Text == building.Title);
        var before = Coins;
        card.OnUpGrade();
        // A second press while the panel closes buys nothing more.
        InventoryHelper.Currency.Add("coin", 100_000, "");
        // The extra coins ensure that a second purchase would not fail merely for lack of money.
        // They are removed again before the balance is checked.
        card.OnUpGrade();
        InventoryHelper.Currency.Remove("coin", 100_000, "");
        // The price must be paid exactly once. Up to 200 coins of other income are tolerated.
        Assert.InRange(Coins, before - price, before - price + 200);
    }
}
