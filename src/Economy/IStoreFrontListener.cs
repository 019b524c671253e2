namespace Economy;

/// <summary>Hears from the store, and from nobody else.</summary>
public interface IStoreFrontListener
{
    void OnPurchaseSuccess(Receipt receipt);

    void OnPurchaseCancelled(string requestId);

    void OnPurchaseError(string requestId, EconomyErrorCode errorCode);
}
