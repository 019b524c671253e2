using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Shopvane.Engine;

/// <summary>
/// Work that other threads do for the game. On a clock that is moved by hand, thousands of frames pass in no time. There the next
/// frame waits for such work, so that a result always arrives in the same frame, however busy the computer is.
/// </summary>
public static class Background
{
    /// <summary>Frames stop waiting for work that takes longer: it may depend on a server that never answers.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private static readonly ConcurrentDictionary<Errand, Errand> UnderWay = [];
    private static readonly ConcurrentDictionary<Func<bool>, Func<bool>> Others = [];
    private static readonly AsyncLocal<Errand?> Own = new();

    private static bool IsBusy => UnderWay.Any(static pair => pair.Key.IsBusy) || Others.Any(static pair => pair.Key());

    /// <summary>Starts work on another thread.</summary>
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

    /// <summary>Marks a pause in which the work only waits for the game itself or for time to pass. No frame waits for it then.</summary>
    public static T Aside<T>(T pause) where T : Task
    {
        Own.Value?.Pause = pause;
        return pause;
    }

    /// <summary>Makes frames wait for other work as well, whenever this function is true. <see cref="Forget"/> ends that.</summary>
    public static void Watch(Func<bool> isBusy) => Others[isBusy] = isBusy;

    public static void Forget(Func<bool> isBusy) => Others.TryRemove(isBusy, out _);

    /// <summary>For work whose end no routine waits for. On a clock that is moved by hand, this returns once it has ended, and otherwise at once.</summary>
    public static void Leave(Task work)
    {
        if (Clock.Source is ManualClock)
            ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
    }

    /// <summary>A routine's wait for work on another thread, whether it succeeds or fails.</summary>
    public static IEnumerator Wait(Task work)
    {
        Leave(work);
        while (!work.IsCompleted)
            yield return null;
    }

    /// <summary>Waits until no other thread works for the game any more.</summary>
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

    private sealed class Errand
    {
        private readonly long begun = Stopwatch.GetTimestamp();

        public volatile Task? Pause;

        public bool IsBusy => Pause is null or { IsCompleted: true } && Stopwatch.GetElapsedTime(begun) < Patience;
    }
}
