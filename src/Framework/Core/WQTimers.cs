using System.Collections.Concurrent;

namespace Shopvane;

/// <summary>Measures the start of the game: when it reached which point, and how long named parts took in all.</summary>
public static class WQTimers
{
    private static readonly PerRun<double> start = new(static () => Clock.RealTime);
    private static readonly PerRun<Dictionary<string, int>> _milestones = new(() => []);
    private static readonly PerRun<ConcurrentDictionary<string, int>> _totals = new(() => []);

    public delegate void Callback(string what, int dt);

    /// <summary>Remembers the milliseconds since the first use of this class. A later value replaces an earlier one.</summary>
    public static void SetMilestone(string what)
    {
        var since = start.Value;
        _milestones.Value[what] = (int)((Clock.RealTime - since) * 1000.0);
    }

    public static void AddTime(string what, int amount) => _totals.Value.AddOrUpdate(what, amount, (_, sum) => sum + amount);

    public static void ForAllMilestones(Callback? cb)
    {
        foreach (var (what, time) in _milestones.Value)
            cb?.Invoke(what, time);
    }

    public static void ForAllTimers(Callback? cb)
    {
        foreach (var (what, time) in _totals.Value)
            cb?.Invoke(what, time);
    }
}
