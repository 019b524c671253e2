namespace Shopvane;

public partial class WQEventManager
{
    private Dictionary<string, ProtoPhase>? _rewardPhaseLookup;

    public WQEvent? GetEventById(string? id) => _allEvents.Find(timedEvent => timedEvent.id == id);

    public WQEvent? GetActiveEventById(string? id) => _activeEvents.Find(timedEvent => timedEvent.id == id);

    public WQEvent? GetFirstEvent() => _activeEvents.FirstOrDefault();

    /// <summary>The event that will begin next.</summary>
    public WQEvent? GetNextEvent() => _allEvents.MinBy(static timedEvent => timedEvent.NextStart);

    public string? GetFirstActiveEventId() => GetFirstEvent()?.id;

    public WQEvent? GetEventByPhase(ProtoPhase phase) => _allEvents.Find(timedEvent => timedEvent.GetPhase(phase.name) != null);

    /// <summary>Events in which the player took part, and of which something may be left, though prizes can no longer be collected.</summary>
    public List<WQEvent> GetExpiredEventsPreviouslyStarted() => _allEvents.FindAll(static timedEvent =>
        (timedEvent.IsTimeOver() || timedEvent.IsOfEarlierYear) && timedEvent.GetCollectRewardTimeLeft() == 0
        && !timedEvent.isCleanedUp && timedEvent.isStarted(allowExpired: true));

    /// <summary>An event that has gone, but still owes the player coins or prizes. They come with the card that closes it.</summary>
    public WQEvent? FindUnpaid() => GetExpiredEventsPreviouslyStarted().Find(static over => over.isEventFtueStarted
        && (GetEventInventoryCleanupPrice(over) > 0 || over.PhaseToCollect != null || Array.Exists(over.Phases, static phase => phase.Reached().Any())));

    public List<WQEvent> GetActiveEventsAtTime(long time, long offsetSecondsFromExpireTime) =>
        _allEvents.FindAll(timedEvent => timedEvent.startTime <= time && time < timedEvent.endTime - offsetSecondsFromExpireTime);

    /// <summary>The part of an event that has this prize.</summary>
    public ProtoPhase? GetPhaseByRewardItemId(string itemId)
    {
        if (_rewardPhaseLookup is null)
        {
            _rewardPhaseLookup = [];
            foreach (var phase in _allEvents.SelectMany(static timedEvent => timedEvent.Phases))
                if (!string.IsNullOrEmpty(phase.rewardId))
                    _rewardPhaseLookup[phase.rewardId] = phase;
        }
        return _rewardPhaseLookup.GetValueOrDefault(itemId);
    }

    public bool IsEventActive(string eventId) => GetActiveEventById(eventId)?.IsActive() == true;

    /// <summary>Below 0 once the time is over, and -1 for an event that doesn't take place now.</summary>
    public long GetEventSecondsLeft(string eventId) => GetActiveEventById(eventId) is { } timedEvent ? timedEvent.endTime - WQTime.CurrentUnix() : -1;

    public ProtoPhase? GetCurrentPhase(string eventId) => GetActiveEventById(eventId)?.GetCurrentPhase();

    public ProtoQuestTask[]? GetCurrentPhaseTasks(string eventId) => GetCurrentPhase(eventId)?.quest?.tasks;

    public int GetCurrentPhaseProgress(string eventId) => GetActiveEventById(eventId)?.GetPhaseProgress(GetCurrentPhase(eventId)?.name) ?? 0;

    public int GetCurrentPhaseTotalItemCount(string eventId) => GetCurrentPhase(eventId).CountAll();

    public KeyValuePair<string, int> GetCurrentPhaseRewards(string eventId) => GetCurrentPhase(eventId)?.reward ?? default;

    public List<ProtoEventIntermediateReward>? GetCurrentPhaseIntermediateRewards(string eventId) => GetCurrentPhase(eventId)?.intermediateRewards?.ToList();

    public int GetCompletedPhaseCount(string eventId) => GetCurrentPhase(eventId) == null ? 0 : GetActiveEventById(eventId)!.GetCompletedPhaseCount();

    public int GetPhaseCount(string eventId) => GetActiveEventById(eventId)?.Phases.Length ?? 0;

    public KeyValuePair<string, int> GetRewardsForPhase(string eventId, string phaseId) => GetActiveEventById(eventId)?.GetPhase(phaseId)?.reward ?? default;

    public string? GetEventBuildingPrefab(string eventId) => GetActiveEventById(eventId)?.buildingPrefabName;

    /// <summary>What it costs in gems to have the rest of the current part done at once.</summary>
    public int GetCurrentPhaseCompletionCost(string eventId)
    {
        if (GetCurrentPhase(eventId) is not { quest: { } quest } phase)
            return 0;
        var sum = quest.tasks
            .Where(static task => task.runtimeProgress < task.amount)
            .Sum(static task => task.hardCash - task.runtimeProgress * task.hardCash / task.amount);
        return (int)MathF.Ceiling(sum * (1f - phase.buyDiscount));
    }
}
