namespace Shopvane;

/// <summary>Which quests show their first steps again when the game is started while they run.</summary>
public static class QuestAssistTools
{
    /// <summary>These are resumed by their scenes when the player comes in.</summary>
    private static readonly string[] ResumedByScenes =
    [
        .. ZaziZazuGuideManager.Order,
        "QST_FTUE_SuperMarket_02", "QST_FTUE_SuperMarket_03", "QST_FTUE_SuperMarket_04", "QST_FTUE_SuperMarket_05", "QST_FTUE_SuperMarket_06",
        "QST_FTUE_SuperMarket_07", "QST_FTUE_SuperMarket_08", "QST_FTUE_SuperMarket_House", "QST_FTUE_StorageHouse_1", "QST_FTUE_StorageHouse_2",
    ];

    /// <summary>
    /// Whether a running quest shows its first steps again. Ask only once at each start of the game, for this also completes a bonus that was explained
    /// before, and uses up the day's reminder of the tiny farm.
    /// </summary>
    public static bool NeedRestart(ProtoQuest quest)
    {
        if (quest.id is "FTUE_Orderboard_Bonus" or "FTUE_Orderboard_Bonus_02" && quest.runtimeState == ProtoQuestState.Active)
        {
            // The bonus is explained only once.
            quest.runtimeState = ProtoQuestState.Complete;
            return false;
        }
        // The player doesn't have to go there, so one reminder a day will do.
        if (quest.id == FTUEManager.WayToTinyFarm)
            return OnceADay.Take(quest.id);
        return !ResumedByScenes.Contains(quest.id);
    }
}
