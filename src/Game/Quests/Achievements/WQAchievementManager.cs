namespace Shopvane;

/// <summary>
/// How far the player is with every achievement. It looks again after each change that is worth saving, one achievement a frame.
/// </summary>
public class WQAchievementManager : SavedComponent
{
    private const float Done = 100f;

    private readonly Dictionary<string, float> progress = [];
    private readonly HashSet<string> broken = [];
    private HashSet<string> notified = [], collected = [];

    public static WQAchievementManager? Instance { get; private set; }

    /// <summary>All have been looked at, or a reward was collected.</summary>
    public static event Action? Checked;

    public static bool CheckRequested { get; private set; }

    /// <summary>Achievements are to be checked again.</summary>
    public static void RequestAchievementCheck() => CheckRequested = true;

    /// <summary>In percent; 0 until it was looked at after the start.</summary>
    public static float GetProgress(string id) => Instance?.progress.GetValueOrDefault(id) ?? 0f;

    /// <summary>How many rewards wait.</summary>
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

    /// <summary>False when there is nothing to collect, or no longer: then it must pay nothing.</summary>
    public bool Collect(string id)
    {
        if (!CanCollect(id))
            return false;
        collected.Add(id);
        WQGameManager.RequestSaveUserBlob();
        Checked?.Invoke();
        return true;
    }

    /// <summary>A friend's achievements are none of the player's.</summary>
    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            base.RestoreFromBlobData(membersAndValues);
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
        yield return Evaluate(true);
        CheckRequested = true;
        while (true)
        {
            // The market counts as one big dialog, so the frozen interface says nothing here.
            if (CheckRequested && WQUIManager.Instance?.HasOpenWindow != true && !WQGameManager.VisitMode)
            {
                CheckRequested = false;
                yield return Evaluate(false);
            }
            else
                yield return Wait.Seconds(1f);
        }
    }

    /// <param name="initialLoad">What was reached before the start is no news.</param>
    private IEnumerator Evaluate(bool initialLoad)
    {
        foreach (var record in WQProtoDatabase.All<ProtoAchievement>().ToArray())
        {
            // A visit may begin in the middle, and what stands at the friend's is none of the player's.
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
        Checked?.Invoke();
    }

    /// <summary>Null for one that is not open to the player. What was reached once stays so.</summary>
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
