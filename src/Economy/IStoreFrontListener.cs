namespace Economy;

/// <summary>What the store reports to the economy client.</summary>
public interface IStoreFrontListener
{
    void OnPurchaseSuccess(Receipt receipt);

    /// <summary>The store's own names and prices. Whatever it leaves out stays as it was.</summary>
    void OnItemInfo(IReadOnlyCollection<StoreItemInfo> items);

    void OnPurchaseCancelled(string requestId);

    /// <param name="errorMessage">For the service. The player never sees it.</param>
    void OnPurchaseError(string requestId, EconomyErrorCode errorCode, string errorMessage = "");

    void OnRestoreInitiated();

    void OnRestoreCompleted();

    void OnRestoreError(EconomyErrorCode errorCode);
}
