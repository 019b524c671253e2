namespace Shopvane;

/// <summary>The timed events. None takes place yet.</summary>
public static class WQEventManager
{
    /// <summary>The player may take part.</summary>
    public static event Action<WQEvent>? OnEventEligible;

    public static event Action<WQEvent>? OnEventEnd;

    public static void RaiseEventEligible(WQEvent timedEvent) => OnEventEligible?.Invoke(timedEvent);

    public static void RaiseEventEnd(WQEvent timedEvent) => OnEventEnd?.Invoke(timedEvent);
}
