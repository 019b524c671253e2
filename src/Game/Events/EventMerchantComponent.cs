namespace Shopvane;

/// <summary>What timed events tell of the player's points and boosts.</summary>
public static class EventMerchantComponent
{
    private const string UsedBoosts = "UsedBoostCount";

    /// <summary>With its id.</summary>
    public static event Action<string>? OnBoostActivated;

    /// <summary>The event, all its points, and those that were added now.</summary>
    public static event Action<string, int, int>? OnEventPointsAdded;

    internal static void RegisterFunctions()
    {
        ProtoExpression.RegisterFunction("isWithinRankRange", "'eventId', 'lowerBoundGroup', 'upperBoundGroup'", static _ => false);
        ProtoExpression.RegisterFunction("isEventExpiringSoon", "'eventId'", static args =>
            WQEventManager.Instance?.GetEventById((string)args[0]!) is { } timedEvent
            && WQTime.CurrentUnix() > timedEvent.endTime - TuningManager.GetDynamicTuningValue(timedEvent.id + "_ExpiringSoonDeltaSeconds"));
    }

    public static int GetUsedBoostCount() => InventoryHelper.GetFlag(UsedBoosts);

    public static void RaiseBoostActivated(string boostId)
    {
        InventoryHelper.SetFlag(UsedBoosts, GetUsedBoostCount() + 1);
        OnBoostActivated?.Invoke(boostId);
    }

    public static void RaiseEventPointsAdded(string eventId, int totalPoints, int addedPoints) => OnEventPointsAdded?.Invoke(eventId, totalPoints, addedPoints);
}
