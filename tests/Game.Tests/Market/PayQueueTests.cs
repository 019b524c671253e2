/*
 * Tests the queue at the till: its order and spacing, its place in the halls of all ten levels,
 * customers held back when it is full, the pace of paying, and sales that are settled early. Join
 * puts a new customer straight into the queue, and Way measures how far the assigned place is from
 * the till. The tests share one market, so they destroy the customers they create, which also
 * frees the queue.
 */
using System.Numerics;

namespace Shopvane.MarketTests;

public sealed class PayQueueTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly SuperMarket market = started.Play.WaitFor("Market_LV_1(Clone)").Get<SuperMarket>()!;

    [Fact]
    public void TheQueueMovesUpWhenACustomerPaysOrDisappears()
    {
        var (first, second, third) = (Join(), Join(), Join());
        Assert.Equal([true, false, false], new[] { first, second, third }.Select(market.canPayFromPayQueue));
        // The first customer stands at the till itself, so the third is two spacings away and
        // comes to 0 once both before are gone.
        Assert.Equal(2 * MarketConst.cashierQueueSpacing, Way(third), 0.01f);

        // One customer vanishes without paying and the next is popped as if paying; the queue has
        // to close up in both cases.
        EngineObject.DestroyNow(first.Owner);
        Assert.True(market.canPayFromPayQueue(second));
        Assert.Same(second, market.PopNpcFromPayQueue());
        Assert.True(market.canPayFromPayQueue(third));
        Assert.Equal(0f, Way(third), 0.01f);

        EngineObject.DestroyNow(second.Owner);
        EngineObject.DestroyNow(third.Owner);
        // Destroyed customers must not be handed out, so the queue counts as empty here.
        Assert.Null(market.PopNpcFromPayQueue());
    }

    [Fact]
    public void AFullQueueBlocksNoPassageAndNoShelf()
    {
        for (var level = 1; level <= 10; level++)
        {
            var hall = Assets.Load<SceneObject>("supermarket/Market_LV_" + level)!;
            var size = hall.Get<SuperMarket>()!;
            var points = hall.GetAllInChildren<MarketPathWaypoint>(includeInactive: true);
            var register = points.Find(static p => p is MarketWaypoint { Location: MarketLocation.ShouYinTai })!.Owner.LocalPosition;
            for (var i = 0; i < size.QueuePlaces; i++)
            {
                var place = size.PlaceInQueue(i, register);
                // The place must lie outside a box around each passage: 36 to either side, and 12
                // more than the room's own Y in depth.
                foreach (var point in points.FindAll(static p => p is MarketTransferpoint))
                    Assert.False(Near(place, point.Owner, 36f, point.room.Y + 12f), $"Level {level}: place {i} stands at {point.Owner.Name}");
                foreach (var shelf in hall.GetAllInChildren<MarketShelf>(includeInactive: true))
                    Assert.False(Near(place, shelf.Owner, 96f, 40f), $"Level {level}: place {i} stands at {shelf.Owner.Name}");
            }
        }
    }

    [Fact]
    public void ACustomerWaitsAtTheShelfWhileTheQueueIsFull()
    {
        var shopper = market.GenNpc(market.buyer);
        (shopper.currentPoint, shopper.targetShelf) = (market.BornPos[0], market.shelfList[0]);
        shopper.ChangeState(new BuyerBuy());
        // The purchase is marked as done, so the full queue is the only thing that keeps the
        // customer at the shelf.
        shopper.buySuccess = true;
        while (market.HasRoomInPayQueue())
            Join();
        for (var i = 0; i < 200; i++)
            shopper.FixedUpdate();
        Assert.IsType<BuyerBuy>(shopper.cur_State);

        EngineObject.DestroyNow(market.PopNpcFromPayQueue()!.Owner);
        // A single update after one place becomes free is enough to move on to paying.
        shopper.FixedUpdate();
        Assert.IsType<BuyerPay>(shopper.cur_State);

        while (market.PopNpcFromPayQueue() is { } left)
            EngineObject.DestroyNow(left.Owner);
        EngineObject.DestroyNow(shopper.Owner);
    }

    [Fact]
    public void InARushHourCustomersPayTwiceAsFast()
    {
        var usual = StepsAtTheTill();
        SuperMarketMgr.Instance.mBurstRemainTime = 30f;
        market.ChangeMode(MarketMode.Burst, true, 0);
        // The margin of 2 steps allows for rounding: with 200 steps usually, 98 to 102 are
        // accepted.
        Assert.InRange(StepsAtTheTill(), usual / 2 - 2, usual / 2 + 2);
        market.ChangeMode(MarketMode.Normal, false, 0);

        int StepsAtTheTill()
        {
            var customer = Join();
            // The customer is put directly at the till, so the steps measure only the paying and
            // not the walk.
            customer.Owner.LocalPosition = customer.PlaceOf(customer.targetPoint!);
            var steps = 0;
            for (; customer.cur_State is BuyerPayQueue; steps++)
                customer.FixedUpdate();
            EngineObject.DestroyNow(customer.Owner);
            return steps;
        }
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void ASettledSaleIsNotPaidAgainWhenTheCustomerPays(bool isSettled, int sales)
    {
        var customer = market.GenNpc(market.buyer);
        var shelf = market.shelfList.Find(static shelf => shelf.CanSell())!;
        var price = shelf.cur_GoodsConf!.sellPrice;
        Assert.True(shelf.RefreshGoodsBuyAmount(customer, -1));
        MarketShelf.SellOneGoods(customer);
        if (isSettled)
            SuperMarket.SettleAccounts(neadCallback: true);
        // Income is read after any early settlement, so it already contains that payment. The
        // customer's own payment must then add nothing, or the price once if nothing was settled.
        var income = SuperMarketMgr.Instance.mTodayIncome;
        customer.PlayCollectCoinAnim();
        Assert.Equal(income + sales * price, SuperMarketMgr.Instance.mTodayIncome);
        EngineObject.DestroyNow(customer.Owner);
    }

    private static bool Near(Vector3 place, SceneObject thing, float width, float depth) =>
        MathF.Abs(place.X - thing.LocalPosition.X) < width && MathF.Abs(place.Y - thing.LocalPosition.Y) < depth;

    private MarketNpcBuyer Join()
    {
        var customer = market.GenNpc(market.buyer);
        // The market's first entry point stands in for the till; Way measures from the same point.
        customer.targetPoint = market.BornPos[0];
        customer.ChangeState(new BuyerPayQueue());
        return customer;
    }

    /// <summary>The distance from the till to the customer's place in the queue.</summary>
    private static float Way(MarketNpcBuyer customer) =>
        (((BuyerPayQueue)customer.cur_State!).queueTargetPosition - customer.PlaceOf(customer.targetPoint!)).Length();
}
