namespace Shopvane.Engine;

/// <summary>Calls by name after scaled time, and timed destroys.</summary>
internal static class DelayedCalls
{
    private sealed class Call
    {
        public Component? Target;
        public string? Method;
        public Action? Action;
        public double Due;
        public float Every;
        public bool Cancelled;
    }

    private static readonly PerRun<List<Call>> All = new(() => []);

    public static void Add(Component? target, string? method, float seconds, float every, Action? action) =>
        All.Value.Add(new Call { Target = target, Method = method, Action = action, Due = Clock.Time + Math.Max(0f, seconds), Every = every });

    public static void Cancel(Component target, string? method)
    {
        foreach (var call in All.Value)
            if (ReferenceEquals(call.Target, target) && (method is null || call.Method == method))
                call.Cancelled = true;
    }

    public static bool Has(Component target, string? method) =>
        All.Value.Exists(c => !c.Cancelled && ReferenceEquals(c.Target, target) && (method is null || c.Method == method));

    public static void Step()
    {
        var list = All.Value;
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var call = list[i];
            if (call.Cancelled || call.Due > Clock.Time + Clock.Rounding)
                continue;
            if (call.Every > 0f)
                call.Due = Math.Max(call.Due + call.Every, Clock.Time);
            else
                call.Cancelled = true;
            if (call.Target is { } target)
                target.Kind.Call(target, call.Method!, null);
            else
                call.Action!();
        }
        list.RemoveAll(static c => c.Cancelled);
    }
}
