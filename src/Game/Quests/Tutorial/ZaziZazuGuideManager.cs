namespace Shopvane;

/// <summary>The tutorial of the small animals' farm: three quests, one after another.</summary>
public static class ZaziZazuGuideManager
{
    internal static readonly string[] Order = ["QST_FTUE_Rangeland_02", "QST_FTUE_Rangeland_04", "QST_FTUE_Rangeland_05"];

    /// <summary>The first quest that isn't complete; null when there is none.</summary>
    public static ProtoQuest? GetUnConmletedQuest()
    {
        foreach (var id in Order)
            if (GetQuest(id, out var quest))
                return quest;
        return null;
    }

    /// <summary>Finds a quest, if it isn't complete.</summary>
    public static bool GetQuest(string id, out ProtoQuest? quest)
    {
        quest = Find(id) is { runtimeState: not ProtoQuestState.Complete } found ? found : null;
        return quest != null;
    }

    public static void StartQuest(string id)
    {
        if (Find(id) is { } quest)
            StartQuest(quest);
    }

    public static void StartQuest(ProtoQuest quest) => WQQuestManager.Instance?.StartQuest(quest);

    public static void CompleteQuest(ProtoQuest quest) => WQQuestManager.Instance?.CompleteQuest(quest, shouldGrantRewards: true);

    public static bool IsQuestCompleted(string id) => Find(id) is { runtimeState: ProtoQuestState.Complete };

    private static ProtoQuest? Find(string id) => WQQuestManager.Instance?.GetQuest(id);
}
