using System.Diagnostics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// A month in the life of a market: two sessions a day in which a diligent shopkeeper plays by taps, or a careless one, with the hours
/// between them passed over. Nothing may fail, and neither memory nor the saved game may grow with time alone.
/// </summary>
internal static class MonthBench
{
    private const int SessionsADay = 2;
    private const float SessionSeconds = 180f;

    public static int Run(int days, bool isCareless)
    {
        var data = Directory.CreateTempSubdirectory("shopvane-");
        Paths.Data = data.FullName;
        var failures = 0;
        var luck = new Random(1);
        var watch = Stopwatch.StartNew();
        using (var game = new GameDriver(Launch.Begin))
        {
            for (var session = 0; session < days * SessionsADay; session++)
            {
                if (session > 0)
                    game.SaveAndRestart(24 * 3600 / SessionsADay - SessionSeconds);
                try
                {
                    game.WaitFor(static () => SuperMarket.Instance != null && WQStartupManager.Finished, "The market does not open", 60f);
                    game.Run(3f);
                    if (isCareless)
                        new CarelessPlayer(game, luck).PlayFor(SessionSeconds);
                    else
                        new Shopkeeper(game).WorkFor(SessionSeconds);
                }
                catch (JourneyException e)
                {
                    Report(session, e.Message);
                }
                foreach (var error in game.TakeErrors())
                    Report(session, error);
                if (session % 6 == 5 || session == 0)
                    Describe(session, data);
            }
        }
        Console.WriteLine($"{days} days in {watch.Elapsed.TotalMinutes:0.0} minutes, {failures} failures");
        data.Delete(true);
        return failures;

        void Report(int session, string text)
        {
            failures++;
            Console.WriteLine($"day {session / SessionsADay + 1}: {text.Split('\n')[0]}");
        }
    }

    private static void Describe(int session, DirectoryInfo data)
    {
        var market = SuperMarketMgr.Instance;
        var saved = data.GetFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length);
        Console.WriteLine(
            $"day {session / SessionsADay + 1}: market {(int)market.mMarketLevel}, praise level {market.curPriseLevel}, "
            + $"{InventoryHelper.Currency!.GetCount("coin")} coins, {SuperMarket.Instance?.shelfList.Count} shelves, "
            + $"{MarketConfManager.instance!.markeGoods.Count(g => !g.needAuthorize || market.isGoodsAuthorize(g.id))} goods, "
            + $"{SuperMarket.Instance?.Buyers.Count(static b => b.Owner.Active)} customers, "
            + $"{saved / 1024.0:0.0} KB saved, {GC.GetTotalMemory(true) / 1e6:0.0} MB held");
    }
}
