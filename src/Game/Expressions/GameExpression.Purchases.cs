namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterPurchases()
    {
        Register("getTotalSpent", [], static _ => PlayerPurchaseTracker.Instance?.TotalSpent ?? 0f);
        Register("getTotalTransactions", [], static _ => (uint)(PlayerPurchaseTracker.Instance?.TotalTransactions ?? 0));
        Register("getAverageSpent", [], static _ => PlayerPurchaseTracker.Instance?.AverageSpent ?? 0f);
        Register("getLastTransactionTimestamp", [], static _ => PlayerPurchaseTracker.Instance?.LastTransactionTimestamp ?? 0L);
        Register("hasPaidWithinXDays", ["days"], static args => PlayerPurchaseTracker.Instance?.HasPaidWithin(ExpressionValue.ToLong(args[0])) ?? false);
        Register("isRepeatBuyerLapsed", [], static _ => PlayerPurchaseTracker.Instance is { LastTransactionTimestamp: > 0 } tracker
            && !tracker.HasPaidWithin(QXUtil.GetOrDefault(WQVRuntime.Current, "RepeatBuyerLapsedDays", 7)));
    }
}
