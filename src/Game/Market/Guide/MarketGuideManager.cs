namespace Shopvane;

/// <summary>The supermarket's own tutorial: quests of the design data with fixed ids. One that the data lacks counts as complete.</summary>
public static class MarketGuideManager
{
    /// <summary>The lessons that the market starts by itself, in this order. Those in the next list are started by the features that they teach.</summary>
    private static readonly string[] Order =
    [
        "QST_FTUE_SuperMarket_02", "QST_FTUE_SuperMarket_03", "QST_FTUE_SuperMarket_04", "QST_FTUE_SuperMarket_05", "QST_FTUE_SuperMarket_08",
        "QST_FTUE_SuperMarket_Expand", "QST_FTUE_SuperMarket_Skill", "QST_FTUE_SuperMarket_Decorate", "QST_FTUE_SuperMarket_StarNpc",
        "QST_FTUE_SuperMarket_Shops", "QST_FTUE_SuperMarket_RobotEnd",
    ];

    private static readonly string[] StartedByFeatures =
    [
        "QST_FTUE_SuperMarket_06", "QST_FTUE_SuperMarket_07", "QST_FTUE_StorageHouse_1", "QST_FTUE_StorageHouse_2", "QST_FTUE_SuperMarket_House",
        "QST_FTUE_SuperMarket_Breakfast", "QST_FTUE_SuperMarket_Robot", "QST_FTUE_SuperMarket_Factory_01", "QST_FTUE_SuperMarket_Factory_02",
    ];

    /// <summary>Whether a quest asks the player to sweep up litter.</summary>
    public static bool IsSweepingWanted =>
        WQQuestManager.Instance?.GetTasksByNotificationType(QuestTaskType.GenericEvent)
            .Any(static task => task.param == "Work_" + (int)EverydayWorkType.清理垃圾 && !WQQuestManager.CheckTask(task)) == true;

    public static ProtoQuestState QuestState(string id) => Find(id)?.runtimeState ?? ProtoQuestState.Complete;

    /// <summary>Finds a quest that is not complete and whose requirements are met.</summary>
    public static bool GetQuest(string id, out ProtoQuest? quest)
    {
        quest = Find(id) is { runtimeState: not ProtoQuestState.Complete } found && found.requirements.EvaluateOrDefault(true) ? found : null;
        return quest != null;
    }

    /// <summary>The next step of the tutorial; null when there is none.</summary>
    public static ProtoQuest? GetUnConmletedQuest()
    {
        foreach (var id in Order)
            if (GetQuest(id, out var quest))
                return quest;
        return null;
    }

    public static bool IsQuestCompleted(ProtoQuest? quest) => quest is null or { runtimeState: ProtoQuestState.Complete };

    public static bool IsQuestCompleted(string id) => IsQuestCompleted(Find(id));

    public static bool IsQuestActived(string id) => Find(id) is { runtimeState: ProtoQuestState.Active };

    public static bool IsFactoryComplete() =>
        Find("QST_FTUE_SuperMarket_Factory_01") is not { runtimeState: not ProtoQuestState.Complete }
        || Find("QST_FTUE_SuperMarket_Factory_02") is not { runtimeState: not ProtoQuestState.Complete };

    public static void StartQuest(ProtoQuest quest) => WQQuestManager.Instance?.StartQuest(quest);

    public static void CompleteQuest(ProtoQuest quest) => WQQuestManager.Instance?.CompleteQuest(quest, shouldGrantRewards: true);

    /// <summary>Completes all lessons for a player who has had them already, for example in an earlier version. No actions or rewards follow.</summary>
    public static void SkipAllQuest()
    {
        if (Prefs.GetInt(Lessons.AreOver) != 1)
            return;
        // Lessons that have begun since, such as the one about new land, go on. The introductions of
        // farm hands stay open, because the player has to pay for the farm hands.
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
            if (quest.runtimeStartTime == 0 && quest.id.Contains("FTUE_") && !quest.id.StartsWith("FTUE_Intro_", StringComparison.Ordinal))
                quest.runtimeState = ProtoQuestState.Complete;
    }

    /// <summary>Skips the current lessons for players who ran a shop before there were any, so that only lessons on later things follow.</summary>
    public static void ExcuseOldPlayers()
    {
        if (SuperMarketMgr.Instance.mPrise == 0 || QuestState(Order[0]) != ProtoQuestState.Idle)
            return;
        foreach (var id in Order.Concat(StartedByFeatures))
            if (GetQuest(id, out var known))
                known!.runtimeState = ProtoQuestState.Complete;
    }

    /// <summary>Skips a lesson when the player has found the way alone.</summary>
    public static void Excuse(string lesson)
    {
        if (Find("QST_FTUE_SuperMarket_" + lesson) is not { } known)
            return;
        if (known.runtimeState == ProtoQuestState.Active)
            CompleteQuest(known);
        known.runtimeState = ProtoQuestState.Complete;
    }

    /// <summary>
    /// Ends lessons that are of no use now, because the player has spent the coins for what they lead to. They begin again when their requirements are met.
    /// </summary>
    public static void PutOff()
    {
        foreach (var id in Order)
            if (Find(id) is { runtimeState: ProtoQuestState.Active } quest && !quest.requirements.EvaluateOrDefault(true))
            {
                WQQuestManager.Instance!.CompleteQuest(quest, shouldGrantRewards: false);
                WQQuestManager.ResetQuest(quest);
            }
    }

    /// <summary>Resets all lessons, so that the tutorial starts again.</summary>
    public static void ClearAll()
    {
        foreach (var id in Order.Concat(StartedByFeatures))
            if (Find(id) is { } quest)
                WQQuestManager.ResetQuest(quest);
    }

    private static ProtoQuest? Find(string id) => WQQuestManager.Instance?.GetQuest(id);
}
