using System.Diagnostics;
using System.Runtime;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// Plays a journey and reports each frame that a player would notice, with the step that caused it and where the time went. Long
/// frames do no harm where nothing moves: in the empty window of a start, and behind the loading screen, closed clouds or plain white.
/// Everything is drawn into a small corner, so that software rendering doesn't hide what the game costs.
/// </summary>
internal static class LongFrames
{
    private const double Noticed = 30.0, TooLong = 50.0;
    private const int Corner = 16;

    public static void Run(string file)
    {
        using var player = new PlayerFolder();
        using var host = new DesktopHost(new DesktopOptions("Shopvane speed"));
        var journey = (Journey?)null;
        var (frames, inPlay) = (new List<double>(), 0);
        using var game = new GameDriver(Begin) { RunFrame = Frame };
        journey = new Journey(file, null, JourneySteps.For(game));
        try
        {
            journey.Play(game);
        }
        catch (JourneyException e)
        {
            Console.WriteLine(e.Message);
        }
        frames.Sort();
        var tooLong = frames.Count(static ms => ms > TooLong);
        Console.WriteLine(
            $"{Path.GetFileName(file)}: {frames.Count} frames, half of them below {frames[frames.Count / 2]:0.0} ms, "
            + $"99.9 % below {frames[frames.Count * 999 / 1000]:0.0} ms, {tooLong} over {TooLong} ms, {inPlay} of them in play");

        void Begin()
        {
            Launch.For(file)();
            host.Connect();
        }

        void Frame(float seconds)
        {
            var cover = Cover();
            var (compiled, collected) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
            var (start, worked) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
            App.Frame(seconds);
            var own = Passed();
            host.Device.Draw(SceneDrawing.List, Corner, Corner);
            host.Device.Finish();
            var all = Passed();
            frames.Add(all);
            inPlay += all > TooLong && cover.Length == 0 ? 1 : 0;
            if (all > Noticed)
            {
                var compiling = (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds;
                var collecting = (GC.GetTotalPauseDuration() - collected).TotalMilliseconds;
                Console.WriteLine(
                    $"{all,4:0} ms{cover} at \"{journey?.Present}\": {own:0} in the game, {all - own:0} in the driver; "
                    + $"{compiling:0} compiling, {collecting:0} collecting");
            }

            // Real time includes waiting on a busy machine, and processor time the work of other threads. The shorter one is nearer to the truth.
            double Passed() => Math.Min(Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - worked).TotalMilliseconds);
        }
    }

    private static string Cover() =>
        SceneDrawing.List.BatchCount == 0 ? " before the first picture"
        : LoadingScreenController.instance != null ? " while loading"
        : CameraFade.instance.GetInChildren<ColorBox>()!.color.A == 1f ? " behind white"
        : CloudTransition.Instance is { } clouds && AreClosed(clouds) ? " behind clouds"
        : "";

    private static bool AreClosed(CloudTransition clouds) =>
        clouds.yun.Owner.Active && (CloudTransition.flag ? !clouds.yun.IsPlaying() : clouds.yun.Leading?.Speed == 0f);
}
