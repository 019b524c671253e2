/*
 * Runs a started game and watches the people around the market: pedestrians in the street,
 * visitors to a shop, and the customers of two lessons. Time moves when a test calls game.Run or
 * game.WaitFor, so a test changes some state, lets seconds pass and then looks at the walkers or
 * buyers. The class fixture hands the same StartedGame to the tests of this class, so an opened
 * shop or a stocked hall is still there for whichever test runs next.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class PedestrianTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AtMostTenPedestriansWalkTheStreetAndTheyReturn()
    {
        // An entry is a person with a start and a target, so someone who comes back on another way
        // adds a second entry, while staying on the same way adds nothing.
        var walks = new HashSet<(MarketNpcPedestrain, MarketPathWaypoint?, MarketPathWaypoint?)>();
        var walkers = new List<MarketNpcPedestrain>();
        for (var second = 0; second < 150; second++)
        {
            game.Run(1f);
            // Inactive people are included, so the count also covers those who are out of sight
            // until they walk again. After the loop, the list is that of the last second.
            walkers = SuperMarket.Instance!.PathMgr.Huojia.GetAllInChildren<MarketNpcPedestrain>(includeInactive: true);
            foreach (var walker in walkers)
                if (walker.Owner.Active)
                    walks.Add((walker, walker.BornPoint, walker.targetPoint));
        }
        Assert.InRange(walkers.Count, 5, 10);
        // With 10 people and 11 different ways, at least one person must have walked twice, which
        // is how the test sees that they return.
        Assert.True(walks.Count > walkers.Count, $"{walkers.Count} people walked {walks.Count} ways");
    }

    [Fact]
    public void VisitorsToAnOpenShopLeaveCoins()
    {
        var tips = new List<int>();
        // A named local function can be removed from the event again after the wait, so later
        // payments no longer reach this list.
        void Hear(string reason, string item, int amount)
        {
            if (reason == "shopPay")
                tips.Add(amount);
        }

        var shop = MarketShopsManager.Instance!.MarketShops[0];
        shop.ShopData!.curLevel = 1;
        WQEngineNotifications.InventoryCurrencyChangedEvent += Hear;
        game.WaitFor(() => tips.Count > 0, "Nobody pays in the shop", 120f);
        WQEngineNotifications.InventoryCurrencyChangedEvent -= Hear;
        var star = shop.ShopData.CurShopConf!.star;
        // The tip grows with the star of the shop's configuration: a star of 2 allows 20 to 40
        // coins.
        Assert.InRange(tips[0], 10 * star, 20 * star);
        // The tip may have come from a customer, so a passer-by must come out of the shop, too.
        game.WaitFor(
            static () => SuperMarket.Instance!.PathMgr.Huojia.GetAllInChildren<MarketNpcPedestrain>().Exists(static w => w.cur_State is PedestrianShopEnd),
            "Nobody comes out of the shop", 120f);
    }

    [Fact]
    public void CustomersVisitAnOpenShopBeforeGoingHome()
    {
        MarketShopsManager.Instance!.MarketShops[0].ShopData!.curLevel = 1;
        JourneySteps.All["stock"]("");
        MarketNpcBuyer? visitor = null;
        // The condition stores the buyer it finds, so after the wait the variable holds the
        // customer who was seen in the shop at the last check.
        game.WaitFor(
            () => (visitor = SuperMarket.Instance!.Buyers.FirstOrDefault(static b => b.cur_State is BuyerShop)) != null,
            "No customer visits the shop", 240f);
        Assert.False(visitor!.IsCountedIn);
        // Going home is recognised by the customer's object becoming inactive, so the test needs
        // no knowledge of the way there.
        game.WaitFor(() => !visitor.Owner.Active, "The customer does not go home", 300f);
    }

    [Fact]
    public void TheShopLessonSendsACustomerIntoTheBreakfastShop()
    {
        var lesson = new MarketShopBuyerAction(new WQProtoAction());
        lesson.Start();
        // The guest is taken from the end of the list right after the lesson has started. The
        // check of prefab and speed below confirms that it is the lesson's own customer.
        var guest = SuperMarket.Instance!.Buyers.Last();
        game.Run(1f);
        Assert.Equal((MarketTools.guideNpcBuyerPrefab, 157.5f), (guest.RoleBuyerPrefab, guest.speed));
        game.WaitFor(lesson.IsComplete, "Nobody goes into the breakfast shop", 60f);
    }

    /// <summary>A newcomer can do nothing but watch until this customer has paid.</summary>
    [Fact]
    public void TheVeryFirstCustomerComesInAtTheDoorAndBuysTheMilk()
    {
        var lesson = WQQuestManager.Instance!.GetQuest("QST_FTUE_SuperMarket_04")!;
        lesson.runtimeState = ProtoQuestState.Active;
        FTUEManager.SetOnRails(true);
        var first = SuperMarket.Instance!.AddBuyer();
        game.Run(0.1f);
        // The rails and the quest state are released before the comparison, so a failure there
        // does not leave the shared game locked for other tests.
        FTUEManager.SetOnRails(false);
        lesson.runtimeState = ProtoQuestState.Complete;
        Assert.Equal(("Transfer3", 1001), (first.currentPoint!.Owner.Name, first.targetShelf!.shelfId));
    }

    [Fact]
    public void MarketSoundsAreNotHeardOnTheFarm()
    {
        // Customers of earlier tests may have caused windows to open.
        JourneySteps.For(game)["close-dialogs"]("");
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        JourneySteps.All["stock"]("");
        game.Run(3f);
        // The listener is put in after three seconds on the farm, so sounds from the change of
        // scene and from stocking are not counted.
        var ears = new HeardSounds();
        Sound.Device = ears;
        var customer = SuperMarket.Instance!.PathMgr.Huojia.GetAllInChildren<MarketNpcBuyer>(includeInactive: true)[0];
        customer.ShopPay(ShopPayCategory.coin, 5);
        var shelf = SuperMarket.Instance.shelfList.Find(static s => s.CanSell())!;
        // The call does the work and the body stays empty: one unit is taken per round until the
        // shelf refuses, so the shelf sells out while the player is on the farm.
        while (shelf.RefreshGoodsBuyAmount(customer, -1)) { }
        game.Run(3f);
        Assert.Equal((0, 0), (ears.Count("jinbi"), ears.Count("notice")));
        // Goes back to the market, where the other tests of this class expect the shared game to
        // be.
        game.Tap("Farm_HUD(Clone)/Market");
        game.Run(3f);
    }
}
