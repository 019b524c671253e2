using System.Globalization;

namespace Shopvane;

/// <summary>A planned visit of a star.</summary>
public class MarketStarNpcTaskItem : SavedRecord
{
    /// <summary>Long enough for the player to order goods and lay them out.</summary>
    private const float SecondsToPrepare = 120f;

    public int NpcID;
    public StarNpcTaskState TaskState;

    /// <summary>When the star comes, in universal time, so that players can travel meanwhile.</summary>
    public DateTime targetTriggerDateTime;

    /// <summary>Whether the tutorial holds the star back, who then neither comes nor pays.</summary>
    public bool pause;

    public MarketStarNpcTaskItem() { }

    /// <summary>A visit that is due after the star's usual time.</summary>
    /// <param name="id">The star's number.</param>
    /// <param name="passed">Seconds of that time that have passed already.</param>
    public MarketStarNpcTaskItem(int id, float passed)
    {
        NpcID = id;
        leftSeconds = MathF.Max(SecondsToPrepare, npcConfig.countDownValue - passed);
    }

    public bool isUnlocked => MarketStarNpcManager.isNpcUnlocked(NpcID);

    public MarketStarNpcConf npcConfig => MarketConfManager.instance!.marketStarNpcs[NpcID];

    public float leftSeconds
    {
        get => MathF.Max(0f, (float)(targetTriggerDateTime - Clock.UtcNow).TotalSeconds);
        set => targetTriggerDateTime = Clock.UtcNow.AddSeconds(value);
    }

    public void OnApplicationFixedUpdate()
    {
        if (TaskState == StarNpcTaskState.Wait && isUnlocked && leftSeconds <= 0f)
            TaskState = StarNpcTaskState.PreRuning;
    }

    protected override void Exchange(SavedFields fields)
    {
        NpcID = fields.Value("npcId", NpcID);
        TaskState = (StarNpcTaskState)fields.Value("taskState", (int)TaskState);
        // Older saves have the local time here. A visit without a time is due.
        var due = fields.Value("leftSecFromLastTime", targetTriggerDateTime.ToString("u", CultureInfo.InvariantCulture));
        if (fields.IsReading)
            targetTriggerDateTime = WQTime.Epoch.AddSeconds(WQTime.FromFacebookTime(due));
        if (!fields.IsReading || !MarketConfManager.instance!.marketStarNpcs.TryGetValue(NpcID, out var star))
            return;
        // After a start, players have time to fill the shelves, even if the star was about to come. If the clock was set back, nobody waits longer than usual.
        if (TaskState == StarNpcTaskState.PreRuning)
            TaskState = StarNpcTaskState.Wait;
        leftSeconds = MathF.Min(MathF.Max(leftSeconds, SecondsToPrepare), star.countDownValue);
    }
}
