/*
 * Drives one game through a fixed tour and prints a line of figures at each stop. Run sets up
 * player folder, window and driver, then moves between market, farm and neighbour by tapping the
 * interface, calling Measure on arrival. The driver calls Frame for each step, and Frame records
 * the slowest one in a static field that Measure reads and clears, so the tour's order decides
 * which journey a figure belongs to. With a number of minutes above zero, long stays, rounds of
 * dialogs and repeated trips follow, to show how memory develops.
 */
using System.Diagnostics;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// Measures the real game in its window at every place: memory, processor time per frame, drawing calls, and the
/// longest frame there and on the way. Time runs as fast as it can, and all but the last frames are drawn into a
/// small corner, so that software rendering doesn't hide what the game costs.
/// </summary>
internal static class PlacesBench
{
    private const int Corner = 16;
    private const int Customers = 100;
    /// <summary>
    /// Seconds of game time, not of real time, over which the cost per frame is averaged.
    /// </summary>
    private const float Stay = 60f;

    /// <summary>Frames that are drawn into the whole window at each place.</summary>
    private const int Whole = 20;

    /// <summary>Seconds of real time after which pictures of the last place are gone.</summary>
    private const double Settle = GlDevice.KeptSeconds + 2.0;

    /// <summary>
    /// Milliseconds of processor time that the slowest frame took since this was last set to zero.
    /// Frame raises it, and Measure clears it on arrival and again when it is done, which separates
    /// the way to a place from the stay there.
    /// </summary>
    private static double longest;

    public static void Run(int width, int height, int minutes)
    {
        // Disposal runs in reverse order: first the driver, then the window, and the player's
        // folder last, when nothing that was opened here after it is still in use.
        using var player = new PlayerFolder();
        using (var host = new DesktopHost(new DesktopOptions("Shopvane speed", width, height)))
        {
            using var game = new GameDriver(Begin, Frame);
            var closeDialogs = JourneySteps.For(game)["close-dialogs"];
            game.WaitFor("Market_HUD(Clone)", 60f);
            Measure("market");
            // The level is read once, and each round grows the market once. From level 1 that
            // makes nine rounds, with five seconds of game time after each.
            for (var level = (int)SuperMarketMgr.Instance.mMarketLevel; level < 10; level++)
            {
                JourneySteps.All["grow"]("");
                game.Run(5f);
            }
            JourneySteps.All["stock"]("");
            for (var i = 0; i < Customers; i++)
                SuperMarket.Instance!.GenNpc(SuperMarket.Instance.buyer);
            foreach (var shop in MarketShopsManager.Instance!.MarketShops)
                shop.ShopData!.curLevel = 1;
            Measure("market 10, full, with eight shops");
            GoToFarm();
            // From this level on, neighbours can be visited.
            JourneySteps.All["level"]("4");
            Measure("farm");
            closeDialogs("");
            game.Tap("Farm_HUD(Clone)/Friends");
            game.Tap("Friends(Clone)/Cards/Card(Clone)/Visit");
            game.WaitFor("Visit_HUD(Clone)/Home");
            Measure("neighbour");
            game.Tap("BottomRight/Home");
            game.WaitFor("Farm_HUD(Clone)");
            GoToMarket();
            Measure("market again");
            // Everything from here to the next Measure, including the trip to the market and back
            // after building, counts as the way to the full farm.
            GoToFarm();
            FullFarm.Build();
            game.Run(10f);
            GoToMarket();
            GoToFarm();
            game.Run(5f);
            closeDialogs("");
            Measure("full farm");
            GoToMarket();
            if (minutes > 0)
            {
                StayOn("market", static () => JourneySteps.All["stock"](""));
                // Each round opens the same dialogs, so memory that still climbs from the second
                // to the third round isn't just the cost of loading them for the first time.
                for (var round = 1; round <= 3; round++)
                    OpenAllDialogs(round);
                for (var i = 0; i < 10; i++)
                {
                    GoToFarm();
                    game.Run(5f);
                    GoToMarket();
                    game.Run(5f);
                }
                Measure("after ten ways to the farm and back");
                GoToFarm();
                StayOn("farm", static () => { });
            }

            void GoToFarm()
            {
                closeDialogs("");
                game.Tap("Market_HUD(Clone)/Farm");
                game.WaitFor("Farm_HUD(Clone)");
            }

            void GoToMarket()
            {
                // Merchants introduce themselves one after the other, and then show their orders.
                for (var i = 0; i < 6; i++)
                {
                    closeDialogs("");
                    game.Run(3f);
                }
                // Three seconds have passed since the loop last closed anything, so another dialog
                // may cover the button by now.
                closeDialogs("");
                game.Tap("Farm_HUD(Clone)/Market");
                game.WaitFor("Market_HUD(Clone)");
            }

            void StayOn(string place, Action eachMinute)
            {
                // Taken once per stay, so the last figure printed below grows from line to line.
                // It counts all bytes allocated since then, whether or not they are still in use.
                var made = GC.GetTotalAllocatedBytes();
                for (var minute = 1; minute <= minutes; minute++)
                {
                    eachMinute();
                    game.Run(60f);
                    // A stay of fewer than five minutes prints nothing. The working set is read
                    // before the forced collection in the same line, so it still includes what
                    // that collection is about to free.
                    if (minute % 5 == 0)
                        Console.WriteLine(
                            $"{place}, minute {minute}: {Environment.WorkingSet >> 20} MB, "
                            + $"{GC.GetTotalMemory(forceFullCollection: true) >> 20} MB of them the game's objects, "
                            + $"{GC.GetTotalAllocatedBytes() - made >> 20} MB of garbage until then");
                }
            }

            void OpenAllDialogs(int round)
            {
                var folder = Path.Combine(Assets.FindFolder(), "templates/ui/dialogs");
                // The file system promises no order, so sorting makes every round open the dialogs
                // in the same sequence.
                foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order())
                {
                    // Turns a file into the name the manager expects: a/b.xml below the folder
                    // becomes ui/dialogs/a/b.
                    var dialog = WQUIManager.Instance!.OpenDialogByName(Path.ChangeExtension("ui/dialogs/" + Path.GetRelativePath(folder, file), null));
                    game.Run(1f);
                    WQUIManager.CloseDialog(dialog);
                    game.Run(0.5f);
                }
                closeDialogs("");
                Console.WriteLine(
                    $"all dialogs, round {round}: {Environment.WorkingSet >> 20} MB, "
                    + $"{GC.GetTotalMemory(forceFullCollection: true) >> 20} MB of them the game's objects");
            }

            void Begin()
            {
                Launch.Begin();
                host.Connect();
            }

            void Frame()
            {
                // This is the time of the whole process on all its threads, so work that the game
                // hands to other threads counts too, while waiting doesn't.
                var start = Environment.CpuUsage.TotalTime;
                App.Frame(1f / 60f);
                host.Device.Draw(SceneDrawing.List, Corner, Corner);
                host.Device.Finish();
                longest = Math.Max(longest, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
            }

            void Measure(string place)
            {
                // These five seconds still belong to the way, so slow frames just after arrival
                // show up there and not in the stay.
                game.Run(5f);
                var arrival = longest;
                longest = 0.0;
                var (before, frames) = (Environment.CpuUsage.TotalTime, Clock.CompletedFrames);
                var since = Stopwatch.GetTimestamp();
                game.Run(Stay);
                // The frames are counted by the clock rather than derived from the length of the
                // stay. The cost is fixed before the loop below, whose extra frames can therefore
                // only change the longest one.
                var cost = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / (Clock.CompletedFrames - frames);
                // Sixty seconds of game time may pass in far less real time, so the game runs on
                // until enough of the latter is over. Otherwise memory would still hold the last
                // place's pictures.
                while (Stopwatch.GetElapsedTime(since).TotalSeconds < Settle)
                    game.Run(1f);
                var drawn = Environment.CpuUsage.TotalTime;
                // No game frame runs in here, so the same unchanged list is drawn each time and
                // only drawing is measured.
                for (var i = 0; i < Whole; i++)
                {
                    host.Device.Draw(SceneDrawing.List, width, height);
                    host.Device.Finish();
                }
                var drawing = (Environment.CpuUsage.TotalTime - drawn).TotalMilliseconds / Whole;
                Console.WriteLine(
                    $"{place}: {Environment.WorkingSet >> 20} MB, {cost:0.00} ms a frame, {longest:0} ms at most, {arrival:0} ms on the way there, "
                    + $"{drawing:0} ms to fill the window in {SceneDrawing.List.BatchCount} calls");
                longest = 0.0;
            }
        }
    }
}
