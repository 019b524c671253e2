namespace Shopvane;

public partial class WQQuestManager
{
    /// <summary>The lesson for a player who comes home for the first time.</summary>
    private const string WayHome = "FTUE_Tobo_01";

    private static readonly string[] FinishedQuests =
    [
        "QST_FTUE_SuperMarket_02", "QST_FTUE_SuperMarket_03", "QST_FTUE_SuperMarket_04", "QST_FTUE_SuperMarket_05",
        "QST_FTUE_SuperMarket_06", "QST_FTUE_SuperMarket_07", "QST_FTUE_SuperMarket_08",
    ];

    private void OnComesHome()
    {
        if (GetQuest(WayHome) is { runtimeState: ProtoQuestState.Idle } lesson)
            StartQuest(lesson);
    }

    /// <summary>Takes over the quests of an old saved game.</summary>
    private void TakeOldQuests(OrderedMap states)
    {
        foreach (var (id, state) in states)
            if (id.StartsWith("QST_FTUE_SuperMarket", StringComparison.Ordinal))
                Restore(id, (ProtoQuestState)QXUtil.GetOrDefault((OrderedMap)state!, "s", 0));
        foreach (var id in FinishedQuests)
            Restore(id, ProtoQuestState.Complete);
    }

    private void Restore(string id, ProtoQuestState state)
    {
        if (GetQuest(id) is { } quest)
            quest.runtimeState = state;
    }
}
