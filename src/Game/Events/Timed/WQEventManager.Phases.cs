namespace Shopvane;

public partial class WQEventManager
{
    private const float OfflineSeconds = 5f;

    /// <summary>Parts whose prize waits to be shown, or was shown since the game started.</summary>
    private readonly HashSet<string> _offered = [];

    public SceneObject? ShowEventManagerDialog(string eventId) =>
        GetActiveEventById(eventId) is { } timedEvent ? OpenFor(timedEvent, timedEvent.managerDialogName) : null;

    /// <summary>Opens an event for the player: a prize that waits, or else its window.</summary>
    public SceneObject? Open(WQEvent timedEvent)
    {
        if (timedEvent.PhaseToCollect != null)
            return OpenFor(timedEvent, timedEvent.rewardDialogName);
        if (timedEvent is not OfferEvent || WQNetStatus.IsOnline())
            return ShowEventManagerDialog(timedEvent.id);
        // Without a connection nobody knows the ranks.
        ToasterHelper.ShowMDSToaster(OfflineSeconds);
        return null;
    }

    /// <summary>Shows the prize of a part that is done, as soon as the player has time for it.</summary>
    public void OfferReward(string eventId)
    {
        if (GetEventById(eventId) is not { PhaseToCollect: { } phase } timedEvent || !_offered.Add(phase.name!))
            return;
        WQSpecialEventManager.Instance?.Add(
            phase.name!, WQSpecialEventPriority.COMPLETE_QUEST, 0,
            () => timedEvent.PhaseToCollect == phase ? WQSpecialEventDoubleCheckResult.VALID : WQSpecialEventDoubleCheckResult.INVALID_DROP,
            () => ShowPhaseRewardCollectDialog(eventId));
    }

    /// <summary>Opens the window with the prize. An event without such a window ends here.</summary>
    public void ShowPhaseRewardCollectDialog(string eventId)
    {
        if (GetEventById(eventId) is { } timedEvent
            && (timedEvent.IsActive() || timedEvent.isEnding)
            && OpenFor(timedEvent, timedEvent.rewardDialogName) != null)
            return;
        EndEvent(eventId);
    }

    public void SetPhaseComplete(ProtoPhase phase, bool shouldGrantRewards)
    {
        if (GetEventByPhase(phase) is not { } timedEvent)
            return;
        timedEvent.SetPhaseCompleted(phase, shouldGrantRewards);
        OnPhaseComplete?.Invoke(timedEvent, phase);
    }

    public static void ClaimIntermediateReward(ProtoEventIntermediateReward reward)
    {
        if (reward.runtimeClaimed)
            return;
        reward.runtimeClaimed = true;
        WQGameManager.RequestSaveUserBlob();
    }

    public void StartLastChanceBuyTime(string eventId)
    {
        GetEventById(eventId)?.StartLastChanceBuyTime();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>The worth in coins of the player's things that only this event has a use for.</summary>
    public static int GetEventInventoryCleanupPrice(WQEvent timedEvent) =>
        Leftovers(timedEvent).Sum(static left => left.Item.sellPrice * left.Count) + EventMerchantComponent.WorthOfPoints(timedEvent.id);

    /// <summary>Returns what was earned at an event that is over but never collected, and marks it as collected.</summary>
    public List<KeyValuePair<string, int>> TakeEarned(WQEvent over)
    {
        var earned = new List<KeyValuePair<string, int>>();
        foreach (var phase in over.Phases)
        {
            if (phase.IsCollected())
                continue;
            foreach (var reward in phase.Reached().ToList())
            {
                reward.runtimeClaimed = true;
                earned.Add(reward.Prize());
            }
            if (phase.quest is not { runtimeStartTime: > 0 } || !phase.IsEarned())
                continue;
            if (over.PrizeOf(phase) is { Key: not null } prize)
                earned.Add(prize);
            SetPhaseComplete(phase, shouldGrantRewards: true);
        }
        if (WQQuestManager.Instance?.GetQuest(over.bonusQuestId) is { runtimeState: ProtoQuestState.Active, rewards: [var bonus, ..] } quest
            && quest.AreTasksComplete())
        {
            earned.Add(new(bonus.item!, bonus.amount));
            WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: false);
        }
        return earned;
    }

    /// <summary>Takes an event that is over out of the game. The caller pays for what was left.</summary>
    public static void CleanUpEvent(WQEvent eventToCleanUp)
    {
        RemoveLeftovers(eventToCleanUp);
        eventToCleanUp.SetCompleted();
        OnCleanUpEvent?.Invoke(eventToCleanUp);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Gives players who were away since the last time what the closing card would have brought.</summary>
    private void PayOld(WQEvent old)
    {
        if (old.isCleanedUp || !old.isStarted(allowExpired: true))
            return;
        InventoryHelper.AddItem("currency", InventoryHelper.SoftCurrency, GetEventInventoryCleanupPrice(old), "EndOfEventCleanUp");
        foreach (var (id, amount) in TakeEarned(old))
            Prizes.Give(id, amount, "EndOfEventCleanUp");
    }

    private static SceneObject? OpenFor(WQEvent timedEvent, string template)
    {
        var dialog = WQUIManager.Instance?.OpenDialogByName(template);
        dialog?.Get<IWQEventUI>()?.Setup(timedEvent);
        return dialog;
    }

    private static List<(ProtoInventoryItem Item, int Count)> Leftovers(WQEvent timedEvent) =>
        [.. InventoryHelper.Currency?.GetAllItems().Select(static id => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(id)).OfType<ProtoInventoryItem>()
            .Where(item => item.forEventId == timedEvent.id).Select(static item => (item, InventoryHelper.CountOf(item.id!))) ?? []];

    private static void RemoveLeftovers(WQEvent timedEvent)
    {
        foreach (var (item, count) in Leftovers(timedEvent))
            InventoryHelper.Currency!.Remove(item.id!, count, "EndOfEventCleanUp");
    }

    private void OnQuestEvent(string questId, WQQuestEventType eventType)
    {
        if (eventType is not (WQQuestEventType.ADDED or WQQuestEventType.PROGRESS) || !IsEventFeatureEnabled
            || _activeEvents.Find(active => active.GetPhaseByQuestId(questId) != null) is not { } timedEvent)
            return;
        var phase = timedEvent.GetPhaseByQuestId(questId)!;
        if (eventType == WQQuestEventType.PROGRESS)
            FollowProgress(timedEvent, phase);
        else if (phase.quest!.runtimeState != ProtoQuestState.Active)
        {
            StatManager.TrackMilestone("event_started", timedEvent.GetEventStatsGenus());
            OnPhaseStarted?.Invoke(timedEvent, phase);
        }
    }

    private void FollowProgress(WQEvent timedEvent, ProtoPhase phase)
    {
        var before = timedEvent.GetPhaseProgress(phase.name);
        var done = timedEvent.UpdateProgress(phase.name);
        if (done <= before)
            return;
        OnPhaseProgress?.Invoke(timedEvent, phase, before);
        // The last prize is shown by a quest of its own, once the event ends.
        if (done < phase.CountAll() || timedEvent.IsComplete())
            return;
        WQEvent.FinishQuestHudQuest(phase);
        OfferReward(timedEvent.id);
    }
}
