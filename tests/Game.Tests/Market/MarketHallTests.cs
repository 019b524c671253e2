/*
 * Runs the market hall of the first level with simulated customers and checks its bookkeeping and
 * the smoothness of movement. The constructor sets up random numbers, error log and clock before
 * it creates the hall, which would otherwise start under other conditions. The tests then drive
 * time themselves, frame by frame, and Listen gathers logged errors for the sales test.
 */
using System.Numerics;

namespace Shopvane.MarketTests;

/// <summary>The real hall of the first level with its customers, without a window.</summary>
[Trait("Process", "Streets")]
public sealed class MarketHallTests : IDisposable
{
    private readonly MarketWorld world = new();
    private readonly SuperMarket market;
    private readonly List<string> errors = [];

    public MarketHallTests()
    {
        Rng.Seed(11);
        Log.AddSink(Listen);
        // A step of 0.025 seconds is longer than a frame at 60 or 75 per second, so movement tied
        // to fixed steps would stand still in some frames and jump in others.
        Clock.FixedDelta = 0.025f;
        WQEntityChunkManager.AllEntitiesLoaded = true;
        market = EngineObject.Instantiate(Assets.Load<SceneObject>("supermarket/Market_LV_1")!).Get<SuperMarket>()!;
    }

    public void Dispose()
    {
        Log.RemoveSink(Listen);
        world.Dispose();
    }

    [Fact]
    public void EveryItemSoldIsPaidForOnceAndCustomersAreCountedCorrectly()
    {
        var paid = 0;
        // Each notification counts as one unit paid for, whatever its price.
        MarketNotifications.MarketTodayIncomeChange += _ => paid++;
        var taken = market.shelfList.Sum(s => s.cur_GoodsOffer?.remainNum ?? 0);
        for (var second = 0; second < 600; second++)
        {
            foreach (var shelf in market.shelfList)
                if (shelf.cur_GoodsOffer is not { remainNum: > 0 })
                    taken += Fill(shelf);
            Run(1f);
            Assert.Equal(market.Buyers.Count(b => b.IsCountedIn), MarketTools.NpcBuyerNumber_SelfMarket);
        }
        Assert.True(errors.Count == 0, string.Join("\n", errors));
        var sold = taken - market.shelfList.Sum(s => s.cur_GoodsOffer?.remainNum ?? 0);
        Assert.InRange(sold, 60, 130);
        // A unit sold is either paid for or still recorded as unpaid, so both together must match
        // what left the shelves.
        Assert.Equal(sold, paid + SuperMarketMgr.Instance.soldUnitDatas.Count(static unit => !unit.isCoinPaid));
        Assert.True(SuperMarketMgr.Instance.soldUnitDatas.Count <= market.Buyers.Count, "Sold goods are never paid");
    }

    [Theory]
    [InlineData(60)]
    [InlineData(75)]
    public void PeopleAndTrucksMoveEvenlyOnEveryScreen(int framesPerSecond)
    {
        var customer = market.GenNpc(market.buyer);
        customer.targetPoint = market.BornPos[0];
        // Starting 200 units away gives the customer enough of a walk to be still moving in the
        // last measured frame.
        customer.Owner.LocalPosition = customer.PlaceOf(customer.targetPoint) + new Vector3(200f, 0f, 0f);
        customer.ChangeState(new BuyerPayQueue());
        foreach (var mover in new[] { customer.Owner, market.GenerateTruck().Owner })
        {
            // It sets out.
            App.Frame(0.1f);
            var steps = new List<float>();
            for (var i = 0; i < 30; i++)
            {
                var before = mover.LocalPosition;
                App.Frame(1f / framesPerSecond);
                steps.Add(Vector3.Distance(before, mover.LocalPosition));
            }
            // The lower bound proves that there is movement at all. The upper one lets the longest
            // step exceed the shortest by a tenth, for example 2.2 against 2.0, and a single frame
            // at rest makes it zero.
            Assert.InRange(steps.Max(), 0.1f, steps.Min() * 1.1f);
        }
    }

    private static int Fill(MarketShelf shelf)
    {
        // Only goods authorised for this shelf can fill it; First throws if there are none.
        var goods = shelf.goods.First(g => SuperMarketMgr.GetGoodData2ShelfData(g.id, shelf.shelfId)!.authorize);
        var record = SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfId)!;
        shelf.RestockFromStorage(goods, record, record.totalNum);
        return record.totalNum;
    }

    private void Run(float seconds)
    {
        // The small margin keeps rounding from adding a step: one second is 20 frames of 0.05,
        // even if their sum ends just below 1.
        for (var t = 0f; t < seconds - 0.001f; t += 0.05f)
        {
            world.Time.Advance(0.05);
            App.Frame(0.05f);
        }
    }

    private void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            errors.Add(text);
    }
}
