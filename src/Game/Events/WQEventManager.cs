namespace Shopvane;

/// <summary>The timed events. None takes place yet.</summary>
public static class WQEventManager
{
    /// <summary>The player may take part.</summary>
    public static event Action<WQEvent>? OnEventEligible;

    public static event Action<WQEvent>? OnEventEnd;

    /// <summary>A quest leads the player to the reward of an event, if it is over and not collected yet.</summary>
    public static event Action<string>? EventRewardWanted;

    public static void RaiseEventRewardWanted(string eventId) => EventRewardWanted?.Invoke(eventId);

    public static void RaiseEventEligible(WQEvent timedEvent) => OnEventEligible?.Invoke(timedEvent);

    public static void RaiseEventEnd(WQEvent timedEvent) => OnEventEnd?.Invoke(timedEvent);
}
