namespace Shopvane;

/// <summary>
/// Keeps the quests' states. Quests are not told to the player yet: none starts by itself, and for their requirements on each other
/// all count as complete.
/// </summary>
public class WQQuestManager : Component
{
    public static WQQuestManager? Instance { get; private set; }

    /// <summary>The quest that runs now.</summary>
    public ProtoQuest? runningQuest => null;

    public static bool isQuestCompleted(string questId) => true;

    public ProtoQuest? GetQuest(string id) => WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(id);

    public void StartQuest(ProtoQuest quest)
    {
        quest.runtimeState = ProtoQuestState.Active;
        quest.runtimeStartTime = WQTime.CurrentUnix();
        RunStartActions(quest);
    }

    /// <summary>What a quest shows at its start. Its scripted actions are not written yet: the log names them.</summary>
    public void RunStartActions(ProtoQuest quest) => Log.Info($"Quest {quest.id} would run {quest.onStartActions?.Length ?? 0} actions");

    public void CompleteQuest(ProtoQuest quest, bool force) => quest.runtimeState = ProtoQuestState.Complete;

    public void ResetQuest(ProtoQuest quest)
    {
        quest.runtimeState = ProtoQuestState.Idle;
        quest.runtimeStartTime = 0;
        foreach (var task in quest.tasks)
            task.runtimeProgress = 0;
        WQGameManager.RequestSaveUserBlob();
    }

    public override void Attached() => Instance = this;
}
