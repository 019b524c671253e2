namespace Shopvane;

/// <summary>
/// Runs the start-up routines of all managers in the order of their dependencies, at the same time where possible, and tells how far it has got.
/// </summary>
public sealed class WQStartupManager : Component
{
    public const string kLogGroup = "WQStartupManager";

    private static readonly PerRun<List<Action>> finishedCallbacks = new(() => []);
    private static readonly PerRun<bool> hasStartedOver = new(static () => false);
    private static WQStartupManager? instance;

    private readonly WQInitializerGraph initializerGraph = new();
    private readonly HashSet<object> finishedInitializers = [];
    private bool started;
    private int progressTotal;

    /// <summary>The finished share of the start, in whole percent.</summary>
    public static int PercentProgress { get; private set; }

    public static bool Finished { get; private set; }

    /// <summary>The routines and classes in the order in which they are taken; null until the start begins. For diagnosis.</summary>
    public static IReadOnlyList<object>? Order { get; private set; }

    /// <param name="initializer">A method of a component; it runs once everything it waits for has ended.</param>
    /// <param name="dependencies">Manager classes, or single routines.</param>
    public static void AddInitializer(WQInitializerCoroutine initializer, params object?[] dependencies)
    {
        if (instance == null)
            instance = new SceneObject("WQStartupManager").Add<WQStartupManager>();
        if (instance.started)
            throw new InvalidOperationException(
                "WQStartupManager has already begun PerformStartupSequence.  Consider using an WQInitializerGraph instance if you need it.");
        instance.initializerGraph.AddInitializer(initializer, dependencies);
    }

    /// <summary>Runs an action after the last start-up routine, or at once if the start is over.</summary>
    public static void CallWhenComplete(Action action)
    {
        if (Finished)
            action();
        else
            finishedCallbacks.Value.Add(action);
    }

    public override void Start() => StartRoutine(PerformStartupSequence());

    public override void OnDestroy()
    {
        if (!ReferenceEquals(instance, this))
            return;
        instance = null;
        Finished = false;
        PercentProgress = 0;
        Order = null;
    }

    /// <summary>Runs one routine to its end and counts it as finished.</summary>
    public IEnumerator RunInitializer(WQInitializerCoroutine initializer)
    {
        var name = WQInitializerGraph.NodeName(initializer);
        var hasEnded = false;
        try
        {
            yield return initializer();
            hasEnded = true;
        }
        finally
        {
            if (!hasEnded && !App.IsQuitting && ReferenceEquals(instance, this))
            {
                Log.Error($"The start-up routine {name} failed: the game cannot go on");
                StartOver();
            }
        }
        WQTimers.SetMilestone("complete initializer " + name);
        finishedInitializers.Add(initializer);
        PercentProgress = finishedInitializers.Count * 100 / progressTotal;
    }

    private IEnumerator PerformStartupSequence()
    {
        started = true;
        PercentProgress = 0;
        var order = initializerGraph.TopologicalSort() ?? throw new InvalidOperationException($"The game cannot start. {initializerGraph.Fault}");
        Order = order;
        progressTotal = order.Count;
        for (var next = 0; next < order.Count;)
        {
            // Only the first remaining one is ever checked, so that the routines start in the same order in every run.
            for (; next < order.Count && initializerGraph.CanRun(finishedInitializers, order[next]); next++)
            {
                if (order[next] is WQInitializerCoroutine routine)
                    StartRoutine(RunInitializer(routine));
                else
                    finishedInitializers.Add(order[next]);
            }
            yield return null;
        }
        hasStartedOver.Value = false;
        RunCallbacks(finishedCallbacks.Value);
        PercentProgress = 100;
        Finished = true;
    }

    /// <summary>
    /// Begins the start anew, without the content that may be to blame, or else once: perhaps the player's folder was out of reach for a moment, and the new
    /// start waits for it.
    /// </summary>
    private static void StartOver()
    {
        if (!WQAssetManager.Distrust() && hasStartedOver.Value)
            return;
        hasStartedOver.Value = true;
        WQGameManager.Reload();
    }

    private static void RunCallbacks(List<Action> callbacks)
    {
        // The count is read each time, because an action may add another.
        for (var i = 0; i < callbacks.Count; i++)
        {
            try
            {
                callbacks[i]();
            }
            catch (Exception e)
            {
                Log.Exception(e, "An action at the end of the start");
            }
        }
        callbacks.Clear();
    }
}
