namespace Shopvane;

/// <summary>Runs the quests. Until it does, every quest record counts as complete and none is open.</summary>
public class WQQuestManager : Component
{
    public static WQQuestManager? Instance { get; private set; }

    /// <summary>The quest that runs now.</summary>
    public ProtoQuest? runningQuest => null;

    public static bool isQuestCompleted(string questId) => true;

    public ProtoQuest? GetQuest(string id) => WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(id);

    public void StartQuest(ProtoQuest quest)
    {
        LocalMonitor.cur_quest = quest;
        Log.Info($"Quest {quest.id} would start");
    }

    public void CompleteQuest(ProtoQuest quest, bool force) => Log.Info($"Quest {quest.id} would be completed");

    public override void Attached() => Instance = this;

    public override void OnDestroy() => Instance = null;
}
