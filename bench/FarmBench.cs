/*
 * Plays the real game without a window and prints the cost of a frame for one farm in five states.
 * Each state builds on the one before, so the order of the calls matters and a figure is best
 * compared with its predecessor. GoToFarm leads from the market to the farm after each start, and
 * Measure then plays on and prints a line.
 */
using System.Diagnostics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Measures what a farm that took months to build costs: per frame of the real game, without a window, and at the start.</summary>
internal static class FarmBench
{
    /// <summary>
    /// Game time, not real time: steps of 1/60 s give about 3,600 samples for each state.
    /// </summary>
    private const float Seconds = 60f;

    public static void Run()
    {
        using var player = new PlayerFolder();
        using (var game = new GameDriver(Launch.Begin))
        {
            var closeDialogs = JourneySteps.For(game)["close-dialogs"];
            GoToFarm();
            Measure("a young farm");
            FullFarm.Build();
            Measure("a full farm");
            var watch = Stopwatch.StartNew();
            game.SaveAndRestart(600.0);
            WQEngineNotifications.GameDidLoad += () => Console.WriteLine($"loaded after {watch.ElapsedMilliseconds} ms");
            GoToFarm();
            Measure("the same after a restart");
            SceneObject.FindFirst<DayNightCycle>()!.Hour = 23f;
            Measure("at night");
            QuietFarm.Begin();
            Measure("without wind, water, lights and visitors");

            void GoToFarm()
            {
                game.WaitFor("Market_HUD(Clone)", 60f);
                game.Run(5f);
                closeDialogs("");
                game.Tap("Market_HUD(Clone)/Farm");
                game.WaitFor("Farm_HUD(Clone)");
            }

            void Measure(string name)
            {
                // Lets the last change settle, so that its cost stays out of the samples.
                game.Run(10f);
                closeDialogs("");
                var (longest, frames) = (0.0, new List<double>());
                var before = GC.GetAllocatedBytesForCurrentThread();
                for (var end = Clock.UnscaledTime + Seconds; Clock.UnscaledTime < end;)
                {
                    var start = Stopwatch.GetTimestamp();
                    game.Run(1f / 60f);
                    frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
                // Includes the growth of the list of samples itself, roughly 18 bytes a frame over
                // 3,600 frames.
                var allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / frames.Count;
                // Sorting puts the median in the middle and the longest frame at the end.
                frames.Sort();
                longest = frames[^1];
                Console.WriteLine($"{name}: {frames[frames.Count / 2]:0.00} ms a frame, {longest:0} ms at most, {allocated} bytes");
            }
        }
    }
}
