using System.Globalization;

namespace Shopvane;

/// <summary>A planned visit of a star.</summary>
public class MarketStarNpcTaskItem
{
    public int NpcID;
    public StarNpcTaskState TaskState;

    /// <summary>When the star comes, by the player's clock.</summary>
    public DateTime targetTriggerDateTime;

    /// <summary>Held by the tutorial: neither comes nor pays.</summary>
    public bool pause;

    private MarketStarNpcTaskItem() { }

    /// <summary>A visit that is due after the star's usual time.</summary>
    public MarketStarNpcTaskItem(int id)
    {
        NpcID = id;
        leftSeconds = npcConfig.countDownValue;
    }

    public bool isUnlocked => MarketStarNpcManager.Instance!.isNpcUnlocked(NpcID);

    public MarketStarNpcConf npcConfig => MarketConfManager.instance!.marketStarNpcs[NpcID];

    public float leftSeconds
    {
        get => MathF.Max(0f, (float)(targetTriggerDateTime - Clock.LocalNow).TotalSeconds);
        set => targetTriggerDateTime = Clock.LocalNow.AddSeconds(value);
    }

    public void OnApplicationFixedUpdate()
    {
        if (TaskState == StarNpcTaskState.Wait && isUnlocked && leftSeconds <= 0f)
            TaskState = StarNpcTaskState.PreRuning;
    }

    public BlobSaveDictionary toBlobSaveDic() => new()
    {
        { "npcId", NpcID },
        { "taskState", (int)TaskState },
        { "leftSecFromLastTime", targetTriggerDateTime.ToString("G", CultureInfo.InvariantCulture) },
    };

    public static MarketStarNpcTaskItem Load(OrderedMap saved) => new()
    {
        NpcID = QXUtil.GetOrDefault(saved, "npcId", 0),
        TaskState = (StarNpcTaskState)QXUtil.GetOrDefault(saved, "taskState", 0),
        // A visit without a time is due.
        targetTriggerDateTime = DateTime.TryParse(QXUtil.GetOrDefault(saved, "leftSecFromLastTime", ""), CultureInfo.InvariantCulture, out var due) ? due : Clock.LocalNow,
    };
}
