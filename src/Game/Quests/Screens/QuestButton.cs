namespace Shopvane;

/// <summary>The quests as the book knows them.</summary>
public static class QuestButton
{
    private const int MostSteps = 12;
    private const float ThanksSeconds = 4f;

    /// <summary>The quest that brings the next piece of the golden vane, or leads to it.</summary>
    public static ProtoQuest? StoryOfVane =>
        WQQuestManager.Instance?.GetVisibleQuests().Where(static quest => StepsToVane(quest) < int.MaxValue).MinBy(static quest => StepsToVane(quest));

    /// <summary>Whether all pieces of the golden vane have been found. Other stories may still go on.</summary>
    public static bool IsVaneWhole =>
        WQProtoDatabase.All<ProtoQuest>().Where(static quest => StepsToVane(quest) == 0).All(static quest => quest.runtimeState == ProtoQuestState.Complete);

    /// <summary>Opens the quest log or, if there is only one quest, that quest.</summary>
    public static void Open()
    {
        if (WQQuestManager.Instance is { } quests && quests.GetVisibleQuests() is [var only])
            Open(quests, only);
        else
            WQUIManager.Instance?.OpenCustomDialog<QuestLog>();
    }

    /// <summary>Opens a quest. One that is done is collected, and what comes after it waits in the book.</summary>
    public static void Open(WQQuestManager quests, ProtoQuest quest)
    {
        if (WQQuestManager.CheckQuest(quest))
            quests.Collect(quest);
        else
            quests.ShowDialog(quest, null);
    }

    public static bool IsPieceOfVane(string? item) => item?.StartsWith("Vane_", StringComparison.Ordinal) == true;

    /// <summary>The quests as lines of the book. One that is done can be collected, any other shows its next task.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        var quests = WQQuestManager.Instance!;
        var ofVane = StoryOfVane;
        foreach (var quest in quests.GetVisibleQuests().OrderByDescending(CanGoOn))
        {
            var isDone = WQQuestManager.CheckQuest(quest);
            if (NextTask(quest) is not { } task || !isDone && quest.expired())
                continue;
            yield return new Deed(KeyOf(quest), task.icon ?? "", TextOf(quest, task) ?? "", task.runtimeProgress, task.amount)
            {
                Rewards = MainTaskReward.Amounts(quest.Pay()),
                // A piece of the vane comes with its giver's next clue, which needs the dialog.
                Collect = !isDone ? null : StepsToVane(quest) == 0 ? _ => quests.Collect(quest) : _ => CollectWithThanks(quests, quest),
                CollectAtOnce = isDone && StepsToVane(quest) > 0 ? _ => CompleteOnce(quests, quest) : null,
                Lead = () => quests.Lead(quest, task),
                Delay = () => isDone ? null : QuestHelp.DelayOf(task),
                IsOfVane = quest == ofVane && CanGoOn(quest),
            };
        }
    }

    /// <summary>
    /// Whether the player can do something for a quest. Merchants may be away for hours, and the salesman may want what the player has to find first.
    /// </summary>
    public static bool CanGoOn(ProtoQuest quest) => WQQuestManager.CheckQuest(quest) || !quest.expired() && NextTask(quest) switch
    {
        { type: QuestTaskType.TrollMerchant } => TrollMerchantBehavior.CanTrade,
        { } task => !QuestHelp.IsMerchantAway(task),
        _ => true,
    };

    /// <summary>The first task that isn't done, or else the last one.</summary>
    public static ProtoQuestTask? NextTask(ProtoQuest quest) =>
        quest.tasks.FirstOrDefault(static task => !WQQuestManager.CheckTask(task)) ?? quest.tasks.LastOrDefault();

    /// <summary>What a task asks for. If the quest has several tasks, the text also says which step this is.</summary>
    public static string? TextOf(ProtoQuest quest, ProtoQuestTask task)
    {
        var text = task.GetQuestTaskDescription(Array.IndexOf(quest.tasks, task) + 1);
        if (quest.tasks.Length == 1)
            return text;
        var step = Math.Min(quest.tasks.Count(WQQuestManager.CheckTask) + 1, quest.tasks.Length);
        return VLoc.T2("Dialogs", "Hud_Step", "task", text, "step", step, "steps", quest.tasks.Length);
    }

    /// <summary>The quest's key in the book. A quest with a single task may share it with others that count the same deed.</summary>
    public static string KeyOf(ProtoQuest quest) => quest.tasks is [var only] && WorkOf(only) is { } work ? DeedCounter.KeyOf(work) : "quest_" + quest.id;

    /// <summary>Collects a quest without opening its dialog. The giver's last words come as a notice.</summary>
    private static void CollectWithThanks(WQQuestManager quests, ProtoQuest quest)
    {
        if (CompleteOnce(quests, quest))
            ToasterHelper.ShowInfoToaster(quest.GetQuestOutroDescription() ?? "", ThanksSeconds, customIcon: quest.giverIcon ?? "");
    }

    /// <summary>Completes a quest. False when it was collected before: then nothing may be paid.</summary>
    private static bool CompleteOnce(WQQuestManager quests, ProtoQuest quest)
    {
        if (quest.runtimeState == ProtoQuestState.Complete)
            return false;
        quests.CompleteQuest(quest, shouldGrantRewards: true);
        return true;
    }

    /// <summary>The daily work that counts the same as a task, if any.</summary>
    private static EverydayWorkType? WorkOf(ProtoQuestTask task) =>
        task is { type: QuestTaskType.MarketSellOffers, param: null or "", param2: "OrderBoard_01" }
            ? EverydayWorkType.订单
            : EverydayWorkManager.WorkOf(task.param);

    /// <summary>How many steps along its line a quest is from a piece of the vane: 0 if it brings one itself, int.MaxValue if none follows.</summary>
    private static int StepsToVane(ProtoQuest quest, int most = MostSteps)
    {
        if (quest.rewards.Any(static reward => IsPieceOfVane(reward.item)))
            return 0;
        var next = most == 0 ? null : quest.spawns?.Find(next => next.questLine == quest.questLine);
        return next is not null && StepsToVane(next, most - 1) is < int.MaxValue and var steps ? steps + 1 : int.MaxValue;
    }
}
