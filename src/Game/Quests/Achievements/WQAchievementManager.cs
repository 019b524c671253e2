namespace Shopvane;

/// <summary>Measures the player's progress in every achievement: one a frame, after each change that is saved.</summary>
public class WQAchievementManager : SavedComponent
{
    private const float Done = 100f;

    private readonly Dictionary<string, float> progress = [];
    private readonly HashSet<string> broken = [];
    private HashSet<string> notified = [], collected = [];

    public static WQAchievementManager? Instance { get; private set; }

    public static bool CheckRequested { get; private set; }

    /// <summary>Has all achievements measured again.</summary>
    public static void RequestAchievementCheck() => CheckRequested = true;

    /// <summary>The progress in percent; 0 until it has been measured for the first time after the start.</summary>
    public static float GetProgress(string id) => Instance?.progress.GetValueOrDefault(id) ?? 0f;

    /// <summary>How many rewards can be collected.</summary>
    public static int CountCollectable() =>
        Instance is { } manager ? WQProtoDatabase.All<ProtoAchievement>().Count(record => manager.CanCollect(record.id)) : 0;

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
        WQGameManager.SaveRequested += RequestAchievementCheck;
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        WQGameManager.SaveRequested -= RequestAchievementCheck;
    }

    public bool IsCollected(string id) => collected.Contains(id);

    public bool CanCollect(string id) => notified.Contains(id) && !collected.Contains(id);

    /// <summary>Marks the reward as collected. False when there is none to collect, or no longer: then nothing may be paid.</summary>
    public bool Collect(string id)
    {
        if (!CanCollect(id))
            return false;
        collected.Add(id);
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    protected override void Exchange(SavedFields fields)
    {
        notified = [.. fields.Texts("notified", [.. notified])];
        collected = [.. fields.Texts("collected", [.. collected])];
    }

    private void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        StartRoutine(Synchronize());
    }

    private IEnumerator Synchronize()
    {
        yield return Evaluate(initialLoad: true);
        CheckRequested = true;
        while (true)
        {
            // In the market the interface always counts as frozen, so only open windows matter here.
            if (CheckRequested && WQUIManager.Instance?.HasOpenWindow != true && !WQGameManager.VisitMode)
            {
                CheckRequested = false;
                yield return Evaluate(initialLoad: false);
            }
            else
                yield return Wait.Seconds(1f);
        }
    }

    /// <param name="initialLoad">Whether this is the first check after the start: what was reached earlier is no news.</param>
    private IEnumerator Evaluate(bool initialLoad)
    {
        foreach (var record in WQProtoDatabase.All<ProtoAchievement>().ToArray())
        {
            // A visit may begin meanwhile, and the friend's farm must not be measured.
            while (WQGameManager.VisitMode)
                yield return null;
            if (Measure(record) is not { } now)
                continue;
            yield return null;
            var isNews = now > GetProgress(record.id);
            progress[record.id] = now;
            if (isNews && !initialLoad)
                WQEngineNotifications.RaiseAchievementProgress(record.id, now);
            if (now >= Done && notified.Add(record.id) && !initialLoad)
                WQEngineNotifications.RaiseAchievementCompleted(record.id);
        }
    }

    /// <summary>The progress in percent; null when the achievement isn't open to the player. One that was reached stays reached.</summary>
    private float? Measure(ProtoAchievement record)
    {
        if (notified.Contains(record.id))
            return Done;
        try
        {
            return record.active.EvaluateOrDefault(true) ? Math.Min(Done, record.progress.EvaluateOrDefault(0f)) : null;
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            // One wrong rule must not stop the others.
            if (broken.Add(record.id))
                QxLog.Error($"The achievement {record.id} cannot be measured: {e.Message}");
            return null;
        }
    }
}
