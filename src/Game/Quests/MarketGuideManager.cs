namespace Shopvane;

/// <summary>The supermarket's own tutorial quests: all complete until quests run.</summary>
public static class MarketGuideManager
{
    public static ProtoQuestState QuestState(string id) => ProtoQuestState.Complete;

    public static bool GetQuest(string id, out ProtoQuest? quest)
    {
        quest = WQQuestManager.Instance?.GetQuest(id);
        return quest != null;
    }

    public static ProtoQuest? GetUnConmletedQuest() => null;

    public static bool IsQuestCompleted(ProtoQuest? quest) => true;

    public static bool IsQuestCompleted(string id) => true;

    public static bool IsQuestActived(string id) => false;

    public static bool IsFactoryComplete() => true;

    public static void StartQuest(ProtoQuest quest) => WQQuestManager.Instance?.StartQuest(quest);

    /// <summary>Runs a quest's start actions again.</summary>
    public static void ResumeQuest(ProtoQuest quest) => Log.Info($"Quest {quest.id} would go on");

    public static void ClearAll() { }
}
