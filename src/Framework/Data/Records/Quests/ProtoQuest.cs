namespace Shopvane;

/// <summary>A quest, and this player's progress in it.</summary>
[ProtoDerivedFromData(115)]
public class ProtoQuest : ProtoData
{
    [ProtoMember(2)] public bool visible;
    [ProtoMember(3)] public ProtoExpression? requirements;

    /// <summary>The quest that has to be complete before this one becomes available.</summary>
    [ProtoMember(4), RefersTo(typeof(ProtoQuest))] public string? spawnsFrom;

    /// <summary>Quests of one line follow each other.</summary>
    [ProtoMember(5)] public string? questLine;

    /// <summary>Above 0, the quest expires this many seconds after its start; below 0, at finishBy; 0 means that there is no time limit.</summary>
    [ProtoMember(8)] public int durationSeconds;

    [ProtoMember(9)] public ProtoExpression? startAfter;
    [ProtoMember(10)] public ProtoExpression? startBy;
    [ProtoMember(11)] public ProtoExpression? finishBy;
    [ProtoMember(12)] public ProtoQuestTask[] tasks = [];
    [ProtoMember(14)] public bool showIntroDialog;
    [ProtoMember(15), RefersTo(typeof(SceneObject))] public string? introDialog;
    [ProtoMember(16), RefersTo(typeof(SceneObject))] public string? progressDialog;
    [ProtoMember(17), RefersTo(typeof(SceneObject))] public string? completeDialog;
    [ProtoMember(18), RefersTo(typeof(SceneObject))] public string? expiringDialog;
    [ProtoMember(19), RefersTo(typeof(SceneObject))] public string? expiredDialog;
    [ProtoMember(22)] public string? dialog;
    [ProtoMember(23)] public string? questIcon;
    [ProtoMember(24), RefersTo(typeof(AtlasSprite))] public string? giverIcon;
    [ProtoMember(25), RefersTo(typeof(ProtoHero))] public string? giverName;

    /// <summary>Whether it starts as soon as it is available.</summary>
    [ProtoMember(26)] public bool autoStart;

    /// <summary>Whether it is also offered during play, not only after loading and after other quests.</summary>
    [ProtoMember(27)] public bool autoSpawn;

    [ProtoMember(28)] public WQProtoAction[]? onStartActions;
    [ProtoMember(29)] public WQProtoAction[]? onCompleteActions;

    /// <summary>Whether its completion dialog opens by itself.</summary>
    [ProtoMember(30)] public bool autoComplete;

    [ProtoMember(31)] public string? giverIntroAnimation;
    [ProtoMember(32)] public string? giverProgressAnimation;
    [ProtoMember(33)] public string? giverCompletionAnimation;
    [ProtoMember(34), RefersTo(typeof(ProtoSound))] public string? completeSoundId;
    [ProtoMember(35)] public ProtoQuestReward[] rewards = [];
    [ProtoMember(37)] public string? timerIcon;
    [ProtoMember(38), RefersTo(typeof(AtlasSprite))] public string? questLogCellBackground;

    /// <summary>Brackets of an event's leaderboard.</summary>
    [ProtoMember(39)] public ProtoQuestGroup[] rewardGroups = [];

    [ProtoMember(40)] public string? participationRewardGroupID;

    public List<ProtoQuest> spawns;
    public Dictionary<string, int> questLineRewards;
    public int questLineIndex;
    public int questLineCount;
    public ProtoQuestState runtimeState;
    public long runtimeStartTime;

    /// <summary>Unix time from which the quest is shown; 0 while hidden.</summary>
    public long visibleTime;

    /// <summary>For the code that runs the quest.</summary>
    public object? runtimeActions;

    public bool AreTasksComplete() => tasks == null || tasks.All(task => task.runtimeProgress >= task.amount);

    public ProtoQuestReward? GetFirstGroupReward(string? groupID) => rewards.FirstOrDefault(reward => reward.groupId == groupID);

    public ProtoQuestGroup? GetRewardGroup(string? groupID) => rewardGroups.FirstOrDefault(group => group.id == groupID);

    /// <summary>Whether it belongs to the first hour's tutorial.</summary>
    public bool IsFTUE() => id?.StartsWith("FTUE_", StringComparison.Ordinal) == true;

    public override string ToString() => $"{id} : {runtimeState} : {runtimeStartTime}";
}
