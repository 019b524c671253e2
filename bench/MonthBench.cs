using System.Diagnostics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// Plays a month in the life of a market and its farm. In two sessions a day a diligent player looks after both, or a careless one taps about;
/// the hours between them are skipped. Nothing may fail, and neither memory nor the saved game may grow with time alone.
/// </summary>
internal static class MonthBench
{
    private const int SessionsADay = 2;
    private const float SessionSeconds = 240f;

    /// <summary>Draws only one frame out of this many. Nobody looks, and drawing would take most of the time.</summary>
    private const int FramesADrawing = 30;

    /// <summary>How often the player goes to the farm and back in a session. Crops need time.</summary>
    private const int Rounds = 2;

    /// <param name="days">How long the game lasts.</param>
    /// <param name="isCareless">Taps about instead of looking after things.</param>
    /// <param name="keepIn">A new folder that gets the player's files in the end, so that somebody can play on.</param>
    public static int Run(int days, bool isCareless, string? keepIn)
    {
        using var player = new PlayerFolder();
        var data = new DirectoryInfo(player.Outer);
        var failures = 0;
        var luck = new Random(1);
        var watch = Stopwatch.StartNew();
        MarketBooks? books = null;
        using var game = new GameDriver(static () => Launch.BeginKnown(isDebug: false, isFarmNew: true)) { DrawEvery = FramesADrawing };
        var farmer = new Farmer(game) { Savings = static () => Shopkeeper.PriceOfBiggerMarket };
        var openings = new Openings();
        var villager = new Villager(game);
        var ledger = new Ledger(game);
        for (var session = 0; session < days * SessionsADay; session++)
        {
            if (session > 0)
                game.SaveAndRestart(24 * 3600 / SessionsADay - SessionSeconds);
            try
            {
                openings.BeginSession();
                game.WaitFor(static () => SuperMarket.Instance != null && WQStartupManager.Finished, "The market does not open", 60f);
                game.Run(3f);
                CheckBooks(session, isBack: true);
                if (isCareless)
                {
                    new CarelessPlayer(game, luck).PlayFor(SessionSeconds);
                }
                else
                {
                    var shopkeeper = new Shopkeeper(game) { Savings = () => farmer.SavesForStorage };
                    new Householder(game, shopkeeper).LookAround();
                    for (var round = 0; round < Rounds; round++)
                    {
                        shopkeeper.WorkFor(SessionSeconds / Rounds / 2f);
                        farmer.WorkFor(SessionSeconds / Rounds / 2f);
                        openings.Look();
                    }
                    if (session % SessionsADay == 0)
                        villager.LookAround();
                }
            }
            catch (JourneyException e)
            {
                Report(session, e.Message);
            }
            // Also after a session that was cut short, because the next one begins with what was sold without the player.
            game.Run(3f);
            CheckBooks(session, isBack: false);
            foreach (var error in game.TakeErrors())
                Report(session, error);
            if (session % 6 == 5 || session == 0)
                Describe(session, data, farmer);
            if (session % (7 * SessionsADay) == 7 * SessionsADay - 1 && !isCareless)
                Console.WriteLine(
                    $"week {session / SessionsADay / 7 + 1}: {openings.Describe(7 * SessionsADay)}; {villager.Describe()}\n  coins: {ledger.Describe()}");
        }
        if (keepIn is not null)
        {
            // The villager has opened places that this player wouldn't know yet.
            HudEntry.KeepsAll = false;
            game.SaveAndRestart();
            PlayerFolder.Copy(Paths.Data, keepIn);
        }
        Console.WriteLine($"{days} days in {watch.Elapsed.TotalMinutes:0.0} minutes, {failures} failures");
        return failures;

        // Books that don't balance are reported once. The next session begins with new ones.
        void CheckBooks(int session, bool isBack)
        {
            try
            {
                books?.Check(isBack);
                books ??= new MarketBooks(game);
            }
            catch (JourneyException e)
            {
                books = null;
                Report(session, e.Message);
            }
        }

        void Report(int session, string text)
        {
            failures++;
            Console.WriteLine($"day {session / SessionsADay + 1}: {text.Split('\n')[0]} (lesson: {WQQuestManager.Instance?.runningQuest?.id ?? "none"})");
        }
    }

    private static void Describe(int session, DirectoryInfo data, Farmer farmer)
    {
        var market = SuperMarketMgr.Instance;
        var saved = data.GetFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length);
        Console.WriteLine(
            $"day {session / SessionsADay + 1}: market {(int)market.mMarketLevel}, praise level {market.curPriseLevel}, "
            + $"{InventoryHelper.Currency!.GetCount("coin")} coins, sold today for {market.mTodayIncome}, "
            + $"100 coins of daily work are {DailyCoins.Grown("coin", 100)}, {SuperMarket.Instance?.shelfList.Count} shelves, "
            + $"{MarketConfManager.instance!.markeGoods.Count(static g => g.MaySell)} goods, "
            + $"{SuperMarket.Instance?.Buyers.Count(static b => b.Owner.Active)} customers, "
            + $"player's level {WQLevelManager.CurLevel}, {InventoryHelper.CountOf("xp")} experience, {InventoryHelper.CountOf("key")} gems, "
            + $"{farmer.Harvests} harvests, {farmer.Crafts} crafted, {farmer.Orders} orders, {farmer.Buildings} built, {farmer.Land} plots, "
            + $"barn {Fill(FarmStorageType.Barn)}, silo {Fill(FarmStorageType.Silo)}, {farmer.Sales} crops sold, "
            + $"{saved / 1024.0:0.0} KB saved, {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0} MB held");
    }

    private static string Fill(FarmStorageType type) => $"{FarmStorageManager.GetTotalItemsCount(type)}/{FarmStorageManager.CurrentItemLimit(type)}";
}
