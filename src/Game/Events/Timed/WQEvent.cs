namespace Shopvane;

/// <summary>
/// A timed event of several parts, each a quest with a prize. Quests know how far the player is; this knows when the event takes
/// place, and which rewards on the way were taken.
/// </summary>
public class WQEvent
{
    private const int LastChanceSeconds = WQTime.DAY;

    private readonly Dictionary<string, int> phaseProgress = [];

    public WQEvent(ProtoEvent record)
    {
        data = record;
        isTimedEvent = Phases.Any(static phase => phase.quest?.tasks.Any(static task => task.type == QuestTaskType.CompleteWhenTimeIsUp) == true);
        ReadTimes();
        CountProgress();
    }

    public ProtoEvent data { get; }

    public string id => data.id!;

    /// <summary>In Unix seconds, like the next two; -1 if there is no limit.</summary>
    public long startTime { get; private set; }

    public long endTime { get; private set; }

    /// <summary>Until when prizes can still be earned and collected.</summary>
    public long collectRewardTimeStamp { get; private set; }

    /// <summary>When the prize was first sold to players who hadn't won it; 0 for never.</summary>
    public long lastChanceBuyTimeStamp { get; private set; }

    /// <summary>Whether a part of it ends with the event's time.</summary>
    public bool isTimedEvent { get; }

    /// <summary>Whether the player has accepted the invitation.</summary>
    public bool isEventFtueStarted { get; private set; }

    /// <summary>Whether what was left of it was removed. It is over until next year then.</summary>
    public bool isCleanedUp { get; private set; }

    /// <summary>The last year in which it began for the player; 0 for never.</summary>
    public int LastYear
    {
        get => InventoryHelper.GetFlag(id + "_Year");
        set => InventoryHelper.SetFlag(id + "_Year", value);
    }

    /// <summary>Whether it was last played before New Year, and has not begun again.</summary>
    public bool IsOfEarlierYear => LastYear is > 0 and var last && last < Year;

    /// <summary>The year in which it begins, or has begun.</summary>
    public int Year => WQTime.ToLocalDateTime(startTime).Year;

    /// <summary>Whether it was announced since the game started.</summary>
    public bool isEventStarted { get; set; }

    /// <summary>Whether all is done or the time is over, and something waits to be collected.</summary>
    public bool isEnding { get; set; }

    public string managerDialogName => data.managerDialogName ?? "";

    public string rewardDialogName => data.rewardDialogName ?? "";

    public string hudPrefab => data.hudPrefab ?? "";

    public string buildingPrefabName => data.buildingPrefabName ?? "";

    public string? bonusQuestId => data.bonusQuestID;

    public ProtoEventGemTab[] Tabs => data.gemTabs ?? [];

    public ProtoPhase[] Phases => data.phases ?? [];

    /// <summary>The event's name in the player's language.</summary>
    public string Title => VLoc.T("Dialogs", id + "_Name") ?? id;

    /// <summary>The first part whose tasks are all done, and whose prize still waits.</summary>
    public ProtoPhase? PhaseToCollect => !KnowsPrizes
        ? null
        : Array.Find(Phases, static phase => phase.quest is { runtimeState: ProtoQuestState.Active } quest && quest.AreTasksComplete());

    /// <summary>How far the player has come with the whole event, from 0 to 1.</summary>
    public virtual float Progress => (float)Phases.Sum(static phase => phase.CountDone()) / Math.Max(1, Phases.Sum(static phase => phase.CountAll()));

    /// <summary>Whether it is known yet which prizes the player gets. Until then nothing can be collected.</summary>
    protected virtual bool KnowsPrizes => true;

    /// <summary>When it begins the next time, as events come back every year.</summary>
    public long NextStart => startTime > WQTime.CurrentUnix() ? startTime : WQTime.toTimeUnix(WQTime.ToLocalDateTime(startTime).AddYears(1));

    /// <summary>The time until then, in a short form.</summary>
    public string TimeToStart => WQTime.SecondsAsFormattedString((int)(NextStart - WQTime.CurrentUnix()), 1);

    /// <summary>Creates an event, of the class that the record names, if there is one.</summary>
    public static WQEvent ParseEvent(ProtoEvent record) =>
        TypeRegistry.Derived(typeof(WQEvent)).FirstOrDefault(type => type.Name == record.eventClassType) is { } type
            ? (WQEvent)Activator.CreateInstance(type, record)!
            : new WQEvent(record);

    /// <summary>Reads when it takes place. Dates without a year are in the current one.</summary>
    public void ReadTimes()
    {
        startTime = data.startTime.EvaluateOrDefault(-1L);
        endTime = data.endTime.EvaluateOrDefault(-1L);
        collectRewardTimeStamp = data.collectRewardEndTime.EvaluateOrDefault(-1L);
    }

    public bool IsActive() => WQTime.CurrentUnix() is var now && now >= startTime && (now <= endTime || isEnding);

    /// <summary>Whether the last second has passed. Nothing counts for the ranks any more then.</summary>
    public bool IsTimeOver() => WQTime.CurrentUnix() > endTime;

    public int GetCollectRewardTimeLeft() => IsOfEarlierYear ? 0 : SecondsTo(collectRewardTimeStamp, 0);

    public int GetLastChanceBuyTimeLeft() => SecondsTo(lastChanceBuyTimeStamp, LastChanceSeconds);

    /// <summary>Starts the time in which a missed prize can be bought, unless it has started already.</summary>
    public void StartLastChanceBuyTime()
    {
        if (lastChanceBuyTimeStamp <= 0)
            lastChanceBuyTimeStamp = WQTime.CurrentUnix();
    }

    public ProtoPhase? GetPhase(string? phaseName) => Array.Find(Phases, phase => phase.name == phaseName);

    public ProtoPhase? GetPhaseByQuestId(string? questId) => Array.Find(Phases, phase => phase.quest?.id == questId);

    public ProtoPhase? GetLastPhase() => Phases.LastOrDefault();

    /// <summary>The part that the player is at; null if none is open, or all prizes are collected.</summary>
    public ProtoPhase? GetCurrentPhase() => Array.Find(Phases, static phase =>
        phase.quest is { runtimeState: not ProtoQuestState.Complete } quest && WQQuestManager.Instance?.AreQuestRequirementsMet(quest) == true);

    public int GetCompletedPhaseCount() => Phases.Count(static phase => phase.IsCollected());

    public List<ProtoEventIntermediateReward>? GetIntermediateRewards(string? phaseName) => GetPhase(phaseName)?.intermediateRewards?.ToList();

    /// <summary>The rewards of the parts' quests that are for the build store.</summary>
    public List<ProtoQuestReward> GetPhaseRewards() =>
    [
        .. Phases
            .Select(static phase => phase.quest?.rewards.FirstOrDefault(static reward => !string.IsNullOrEmpty(reward.marketItem)))
            .OfType<ProtoQuestReward>(),
    ];

    /// <summary>How much of a part was done when that was last counted.</summary>
    public int GetPhaseProgress(string? phaseName) => phaseProgress.GetValueOrDefault(phaseName ?? "");

    public int UpdateProgress(string? phaseName) => GetPhase(phaseName) is { name: { } name } phase ? phaseProgress[name] = phase.CountDone() : 0;

    /// <summary>Counts how far the quests are, after a saved game was read.</summary>
    public void CountProgress()
    {
        foreach (var phase in Phases)
            phaseProgress[phase.name!] = phase.CountDone();
    }

    public int GetCompletedProgressTasks() => Phases.Sum(static phase => phase.quest?.tasks.Count(WQQuestManager.CheckTask) ?? 0);

    public int GetTotalProgressTasks() => Phases.Sum(static phase => phase.quest?.tasks.Length ?? 0);

    /// <summary>Whether all is done, though maybe not collected.</summary>
    public bool IsComplete() => Array.TrueForAll(Phases, static phase => phase.quest?.AreTasksComplete() != false);

    public bool IsCompleteAndCollected() => Array.TrueForAll(Phases, static phase => phase.IsCollected());

    public bool isStarted(bool allowExpired) => Array.Exists(Phases, phase =>
        phase.IsCollected() || phase.quest is { runtimeStartTime: > 0 } quest && (allowExpired || quest.runtimeState == ProtoQuestState.Active));

    /// <summary>What the player gets for a part.</summary>
    public virtual KeyValuePair<string, int> PrizeOf(ProtoPhase phase) => new(phase.rewardId!, phase.rewardAmount);

    public virtual void SetPhaseCompleted(ProtoPhase phase, bool shouldGrantRewards)
    {
        if (phase.quest is not { } quest)
            return;
        quest.autoComplete = true;
        WQQuestManager.Instance?.CompleteQuest(quest, shouldGrantRewards);
    }

    /// <summary>Finishes the quest that the HUD shows for a part.</summary>
    public static void FinishQuestHudQuest(ProtoPhase phase)
    {
        if (phase.hudQuest is { } quest)
            WQQuestManager.Instance?.CompleteTasksForQuestline(quest);
    }

    /// <summary>Takes the event's quests out of the game.</summary>
    public void SetCompleted()
    {
        isCleanedUp = true;
        foreach (var phase in Phases)
            if (phase.quest is { } quest)
                WQQuestManager.Instance?.RemoveExpiredQuest(quest);
    }

    public void SetEventFtueStarted() => isEventFtueStarted = true;

    /// <summary>Lets the player begin the event again. What was won stays with the player.</summary>
    public virtual void Reset()
    {
        foreach (var phase in Phases)
        {
            foreach (var quest in (ReadOnlySpan<ProtoQuest?>)[phase.quest, phase.hudQuest])
                if (quest is not null)
                    WQQuestManager.ResetQuest(quest);
            // It was set when the part was collected. Now the quest would complete by itself, without the part's prize.
            phase.quest?.autoComplete = false;
            foreach (var reward in phase.intermediateRewards ?? [])
                reward.runtimeClaimed = false;
            InventoryHelper.GrantedMarketItems?.ResetUsedItems(phase.rewardId!);
        }
        CountProgress();
        isEventFtueStarted = isCleanedUp = false;
        lastChanceBuyTimeStamp = 0;
    }

    public string GetEventStatsGenus() => GetCurrentPhase()?.name ?? data.statsId ?? "";

    /// <summary>A name for the statistics, with the event's current part added to it.</summary>
    public static string GetEventStatsToken(string baseToken, WQEvent? theEvent) =>
        theEvent?.GetEventStatsGenus() is { Length: > 0 } genus ? $"{baseToken}_{genus}" : baseToken;

    /// <summary>What is put up on the farm for the event, besides the tent.</summary>
    public string[]? GetEventBuildingsNames() => data.eventBuildingsPrefabNames?.Split(',', ';');

    internal virtual void Exchange(SavedFields fields)
    {
        if (fields.Part("cir") is { } claims)
            foreach (var phase in Phases)
                if (phase.intermediateRewards is { } rewards)
                {
                    var claimedSoFar = rewards.Where(static reward => reward.runtimeClaimed).Select(static reward => reward.itemCountRequired);
                    var claimed = claims.Numbers(phase.name!, [.. claimedSoFar]);
                    foreach (var reward in rewards)
                        reward.runtimeClaimed = claimed.Contains(reward.itemCountRequired);
                }
        lastChanceBuyTimeStamp = fields.WaitEnd("lcbt", lastChanceBuyTimeStamp, 0);
        isEventFtueStarted = fields.Value("iefs", isEventFtueStarted);
        isCleanedUp = fields.Value("over", isCleanedUp);
    }

    private static int SecondsTo(long time, int length) => time <= 0 ? 0 : (int)Math.Max(time + length - WQTime.CurrentUnix(), 0);
}
