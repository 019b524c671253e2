namespace Shopvane;

/// <summary>A pop-up that waits for its turn.</summary>
/// <param name="rank">Of one priority, the higher rank goes first.</param>
/// <param name="number">Of one rank, the older one goes first.</param>
public sealed record WQSpecialEvent(
    string id, WQSpecialEventPriority priority, int rank, int number, Func<WQSpecialEventDoubleCheckResult>? doublecheck, Action callback);
