namespace Economy;

/// <summary>Why a purchase came to nothing.</summary>
public enum EconomyErrorCode
{
    PurchaseRejected = 10,
    ServerRejectedRequest = 32,
    InvalidItemSku = 40,
    BillingNotSupported = 42,
    UnknownError = 50,
}
