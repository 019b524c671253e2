namespace Shopvane.Engine;

/// <summary>Calls by name after scaled time, and timed destroys.</summary>
internal static class DelayedCalls
{
    private sealed class Call
    {
        public required Action Action;
        public required double Due;

        public Component? Target;
        public string? Method;
        public bool Cancelled;
    }

    private static readonly PerRun<List<Call>> All = new(() => []);

    public static void Add(Action action, float seconds) => All.Value.Add(new Call { Action = action, Due = DueIn(seconds) });

    public static void Add(Component target, string method, float seconds) => All.Value.Add(
        new Call { Action = () => target.Kind.Call(target, method, null), Due = DueIn(seconds), Target = target, Method = method });

    /// <summary>Forgets an owner's calls of a method, or all of them.</summary>
    public static void Cancel(Component target, string? method = null)
    {
        foreach (var call in All.Value)
            if (ReferenceEquals(call.Target, target) && (method is null || call.Method == method))
                call.Cancelled = true;
    }

    public static void Step()
    {
        var list = All.Value;
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var call = list[i];
            if (call.Cancelled || call.Due > Clock.Time + Clock.Rounding)
                continue;
            call.Cancelled = true;
            call.Action();
        }
        list.RemoveAll(static c => c.Cancelled);
    }

    private static double DueIn(float seconds) => Clock.Time + Math.Max(0f, seconds);
}
