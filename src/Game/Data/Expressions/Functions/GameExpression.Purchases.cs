namespace Shopvane;

/// <summary>Nothing can be bought for real money yet.</summary>
public sealed partial class GameExpression
{
    private static void RegisterPurchases()
    {
        Register("getTotalSpent", [], _ => 0f);
        Register("getTotalTransactions", [], _ => 0u);
        Register("getAverageSpent", [], _ => 0f);
        Register("getLastTransactionTimestamp", [], _ => 0L);
        Register("hasPaidWithinXDays", ["days"], _ => false);
        Register("isRepeatBuyerLapsed", [], _ => false);
    }
}
