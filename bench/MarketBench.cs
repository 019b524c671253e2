/*
 * Runs the market frame by frame, without a GameDriver, and prints the mean and the longest frame
 * time and the memory allocated per frame. It measures the market alone, then with a crowd, then
 * with a full car park too; each load stays for the next measurement. Walk plays the frames and
 * keeps the load steady by filling empty shelves and bringing back customers who have left.
 */
using System.Diagnostics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Measures what a hundred customers and a full car park cost per frame of the real game, without a window.</summary>
internal static class MarketBench
{
    private const int Customers = 100;
    private const int Seconds = 120;
    private const int FramesASecond = 60;

    public static void Run()
    {
        using var player = new PlayerFolder();
        Launch.Begin();
        // Gives the market up to 3,600 frames, a minute of game time, to open.
        for (var i = 0; i < 60 * FramesASecond && SuperMarket.Instance == null; i++)
            App.Frame(1f / FramesASecond);
        var market = SuperMarket.Instance ?? throw new InvalidOperationException("The market did not open");
        Measure("the market alone", []);
        var crowd = new List<MarketNpcBuyer>();
        for (var i = 0; i < Customers; i++)
            crowd.Add(market.GenNpc(market.buyer));
        Measure($"{Customers} customers more", crowd);
        JourneySteps.All["full-car-park"]("");
        Measure("a full car park besides", crowd);
        App.Shutdown();

        void Measure(string name, List<MarketNpcBuyer> visitors)
        {
            // Half a minute that isn't counted, so that new arrivals spread out first.
            Walk(visitors, 30);
            var before = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            var longest = Walk(visitors, Seconds);
            var frames = Seconds * FramesASecond;
            // The mean covers all of Walk, refills and returning customers included, while the
            // longest time is that of App.Frame alone.
            Console.WriteLine(
                $"{name}: {watch.Elapsed.TotalMilliseconds / frames:0.000} ms a frame, {longest:0.00} ms at most, "
                + $"{(GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames:0} bytes");
        }

        double Walk(List<MarketNpcBuyer> visitors, int seconds)
        {
            var longest = 0.0;
            for (var frame = 0; frame < seconds * FramesASecond; frame++)
            {
                if (frame % FramesASecond == 0)
                    Refill(market);
                // An inactive customer has left; without this the crowd would shrink during the
                // 7,200 frames.
                foreach (var visitor in visitors)
                    if (!visitor.Owner.Active)
                        visitor.PopOutPool();
                var start = Stopwatch.GetTimestamp();
                App.Frame(1f / FramesASecond);
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return longest;
        }
    }

    private static void Refill(SuperMarket market)
    {
        // A shelf without an offer counts as empty, like one with nothing remaining. Shelves that
        // list no goods are passed over.
        foreach (var shelf in market.shelfList)
            if (shelf.cur_GoodsOffer is not { remainNum: > 0 } && shelf.goods.Count > 0)
                shelf.RestockFromStorage(shelf.goods[0], SuperMarketMgr.GetGoodData2ShelfData(shelf.goods[0].id, shelf.shelfId)!, 1000);
    }
}
