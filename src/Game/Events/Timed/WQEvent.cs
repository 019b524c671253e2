namespace Shopvane;

/// <summary>
/// A timed event: parts that follow one another, each a quest with a prize. Quests know how far the player is; this knows when it
/// takes place, and which coins on the way were taken.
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

    /// <summary>Unix time, as the next two; -1 when it isn't limited.</summary>
    public long startTime { get; private set; }

    public long endTime { get; private set; }

    /// <summary>Until then prizes can still be earned and collected.</summary>
    public long collectRewardTimeStamp { get; private set; }

    /// <summary>When the prize began to be sold to who didn't win it; 0 for never.</summary>
    public long lastChanceBuyTimeStamp { get; private set; }

    /// <summary>A part of it ends with the time.</summary>
    public bool isTimedEvent { get; }

    /// <summary>The player has accepted the invitation.</summary>
    public bool isEventFtueStarted { get; private set; }

    /// <summary>What was left of it has gone; it is over until next year.</summary>
    public bool isCleanedUp { get; private set; }

    /// <summary>In which the player took part in it last; 0 for never.</summary>
    public int LastYear
    {
        get => InventoryHelper.GetFlag(id + "_Year");
        set => InventoryHelper.SetFlag(id + "_Year", value);
    }

    /// <summary>It was played before New Year, and has not begun again.</summary>
    public bool IsOfEarlierYear => LastYear is > 0 and var last && last < Year;

    /// <summary>When it begins, or has begun.</summary>
    public int Year => WQTime.ToLocalDateTime(startTime).Year;

    /// <summary>It was announced since the game started.</summary>
    public bool isEventStarted { get; set; }

    /// <summary>All is done, or the time is over, and something waits to be collected.</summary>
    public bool isEnding { get; set; }

    public string managerDialogName => data.managerDialogName ?? "";

    public string rewardDialogName => data.rewardDialogName ?? "";

    public string hudPrefab => data.hudPrefab ?? "";

    public string buildingPrefabName => data.buildingPrefabName ?? "";

    public string? bonusQuestId => data.bonusQuestID;

    public ProtoEventGemTab[] Tabs => data.gemTabs ?? [];

    public ProtoPhase[] Phases => data.phases ?? [];

    /// <summary>Its name for the player.</summary>
    public string Title => VLoc.T("Dialogs", id + "_Name") ?? id;

    /// <summary>The first part whose things to do are all done while its prize still waits.</summary>
    public ProtoPhase? PhaseToCollect => !KnowsPrizes
        ? null
        : Array.Find(Phases, static phase => phase.quest is { runtimeState: ProtoQuestState.Active } quest && quest.AreTasksComplete());

    /// <summary>How far the player has come with all of it, from 0 to 1.</summary>
    public virtual float Progress => (float)Phases.Sum(static phase => phase.CountDone()) / Math.Max(1, Phases.Sum(static phase => phase.CountAll()));

    /// <summary>Who asks too early what can be collected gets nothing.</summary>
    protected virtual bool KnowsPrizes => true;

    /// <summary>Of the class that the record names, if there is one.</summary>
    public static WQEvent ParseEvent(ProtoEvent record) =>
        TypeRegistry.Derived(typeof(WQEvent)).FirstOrDefault(type => type.Name == record.eventClassType) is { } type
            ? (WQEvent)Activator.CreateInstance(type, record)!
            : new WQEvent(record);

    /// <summary>Days without a year are those of the present one.</summary>
    public void ReadTimes()
    {
        startTime = data.startTime.EvaluateOrDefault(-1L);
        endTime = data.endTime.EvaluateOrDefault(-1L);
        collectRewardTimeStamp = data.collectRewardEndTime.EvaluateOrDefault(-1L);
    }

    /// <summary>When it begins for the next time: events come back every year.</summary>
    public long NextStart => startTime > WQTime.CurrentUnix() ? startTime : WQTime.toTimeUnix(WQTime.ToLocalDateTime(startTime).AddYears(1));

    /// <summary>How long until then, in a few letters.</summary>
    public string TimeToStart => WQTime.SecondsAsFormattedString((int)(NextStart - WQTime.CurrentUnix()), 1);

    public bool IsActive() => WQTime.CurrentUnix() is var now && now >= startTime && (now <= endTime || isEnding);

    /// <summary>The last second has passed: nothing counts for a place among the others any more.</summary>
    public bool IsTimeOver() => WQTime.CurrentUnix() > endTime;

    public int GetCollectRewardTimeLeft() => IsOfEarlierYear ? 0 : SecondsTo(collectRewardTimeStamp, 0);

    public int GetLastChanceBuyTimeLeft() => SecondsTo(lastChanceBuyTimeStamp, LastChanceSeconds);

    /// <summary>An open window stays where it is.</summary>
    public void StartLastChanceBuyTime()
    {
        if (lastChanceBuyTimeStamp <= 0)
            lastChanceBuyTimeStamp = WQTime.CurrentUnix();
    }

    public ProtoPhase? GetPhase(string? phaseName) => Array.Find(Phases, phase => phase.name == phaseName);

    public ProtoPhase? GetPhaseByQuestId(string? questId) => Array.Find(Phases, phase => phase.quest?.id == questId);

    public ProtoPhase? GetLastPhase() => Phases.LastOrDefault();

    /// <summary>The one that the player is at; null when none is open, or all prizes are collected.</summary>
    public ProtoPhase? GetCurrentPhase() => Array.Find(Phases, static phase =>
        phase.quest is { runtimeState: not ProtoQuestState.Complete } quest && WQQuestManager.Instance?.AreQuestRequirementsMet(quest) == true);

    public int GetCompletedPhaseCount() => Phases.Count(static phase => phase.IsCollected());

    public List<ProtoEventIntermediateReward>? GetIntermediateRewards(string? phaseName) => GetPhase(phaseName)?.intermediateRewards?.ToList();

    /// <summary>What the parts' own quests bring for the build store.</summary>
    public List<ProtoQuestReward> GetPhaseRewards() =>
    [
        .. Phases
            .Select(static phase => phase.quest?.rewards.FirstOrDefault(static reward => !string.IsNullOrEmpty(reward.marketItem)))
            .OfType<ProtoQuestReward>(),
    ];

    /// <summary>How much of a part was done when it was last told.</summary>
    public int GetPhaseProgress(string? phaseName) => phaseProgress.GetValueOrDefault(phaseName ?? "");

    public int UpdateProgress(string? phaseName) => GetPhase(phaseName) is { name: { } name } phase ? phaseProgress[name] = phase.CountDone() : 0;

    /// <summary>Takes over how far the quests are, after a saved game was read.</summary>
    public void CountProgress()
    {
        foreach (var phase in Phases)
            phaseProgress[phase.name!] = phase.CountDone();
    }

    public int GetCompletedProgressTasks() => Phases.Sum(static phase => phase.quest?.tasks.Count(WQQuestManager.CheckTask) ?? 0);

    public int GetTotalProgressTasks() => Phases.Sum(static phase => phase.quest?.tasks.Length ?? 0);

    /// <summary>All is done, though maybe not collected.</summary>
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

    /// <summary>What the HUD told of the part is done as well.</summary>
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

    /// <summary>It can be played from the beginning. What was won stays with the player.</summary>
    public virtual void Reset()
    {
        foreach (var phase in Phases)
        {
            foreach (var quest in (ReadOnlySpan<ProtoQuest?>)[phase.quest, phase.hudQuest])
                if (quest is not null)
                    WQQuestManager.ResetQuest(quest);
            foreach (var reward in phase.intermediateRewards ?? [])
                reward.runtimeClaimed = false;
            InventoryHelper.GrantedMarketItems?.ResetUsedItems(phase.rewardId!);
        }
        CountProgress();
        isEventFtueStarted = isCleanedUp = false;
        lastChanceBuyTimeStamp = 0;
    }

    public string GetEventStatsGenus() => GetCurrentPhase()?.name ?? data.statsId ?? "";

    /// <summary>During an event its part belongs to the name.</summary>
    public static string GetEventStatsToken(string baseToken, WQEvent? theEvent) =>
        theEvent?.GetEventStatsGenus() is { Length: > 0 } genus ? $"{baseToken}_{genus}" : baseToken;

    /// <summary>What is put up on the farm for it, beside the tent.</summary>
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
