namespace Economy;

/// <summary>Hears from the store, and from nobody else.</summary>
public interface IStoreFrontListener
{
    void OnPurchaseSuccess(Receipt receipt);

    /// <summary>What the store calls its things, and what it takes for them. What it leaves out stays as it was.</summary>
    void OnItemInfo(IReadOnlyCollection<StoreItemInfo> items);

    void OnPurchaseCancelled(string requestId);

    /// <param name="errorMessage">For the service: the player never reads it.</param>
    void OnPurchaseError(string requestId, EconomyErrorCode errorCode, string errorMessage = "");

    void OnRestoreInitiated();

    void OnRestoreCompleted();

    void OnRestoreError(EconomyErrorCode errorCode);
}
