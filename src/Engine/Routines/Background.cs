using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Shopvane.Engine;

/// <summary>
/// What other threads do for the game. On a clock that is moved by hand thousands of frames pass in no time, so there the next frame
/// waits for them: whatever a disk or a server brings then comes in the same frame however busy the computer is.
/// </summary>
public static class Background
{
    /// <summary>Whoever takes longer is not waited for any more: it may be a server that never answers.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private static readonly ConcurrentDictionary<Errand, Errand> UnderWay = [];
    private static readonly ConcurrentDictionary<Func<bool>, Func<bool>> Others = [];
    private static readonly AsyncLocal<Errand?> Own = new();

    /// <summary>Begins work beside the game.</summary>
    public static Task Run(Func<Task> work)
    {
        var errand = new Errand();
        UnderWay[errand] = errand;
        return Task.Run(async () =>
        {
            Own.Value = errand;
            try
            {
                await work().ConfigureAwait(false);
            }
            finally
            {
                UnderWay.TryRemove(errand, out _);
            }
        });
    }

    /// <summary>For work that waits for the game itself, or for nothing but time: until then no frame waits for it.</summary>
    public static T Aside<T>(T pause) where T : Task
    {
        Own.Value?.Pause = pause;
        return pause;
    }

    /// <summary>Somebody who works for the game as long as this is true. Ends with <see cref="Forget"/>.</summary>
    public static void Watch(Func<bool> isBusy) => Others[isBusy] = isBusy;

    public static void Forget(Func<bool> isBusy) => Others.TryRemove(isBusy, out _);

    /// <summary>Gives the frames back until the work is done, also when it failed.</summary>
    public static IEnumerator Wait(Task work)
    {
        if (Clock.Source is ManualClock)
            ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        while (!work.IsCompleted)
            yield return null;
    }

    /// <summary>Returns once nobody works for the game any more.</summary>
    internal static void Finish()
    {
        var since = Stopwatch.GetTimestamp();
        for (var pause = new SpinWait(); IsBusy; pause.SpinOnce())
            if (Stopwatch.GetElapsedTime(since) > Patience)
            {
                Log.Warning("Work beside the game takes too long to wait for it");
                return;
            }
    }

    private static bool IsBusy => UnderWay.Any(static pair => pair.Key.IsBusy) || Others.Any(static pair => pair.Key());

    private sealed class Errand
    {
        private readonly long begun = Stopwatch.GetTimestamp();

        public volatile Task? Pause;

        public bool IsBusy => Pause is null or { IsCompleted: true } && Stopwatch.GetElapsedTime(begun) < Patience;
    }
}
