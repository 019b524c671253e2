namespace Economy;

/// <summary>What went wrong. The numbers are the service's and the names go into its statistics.</summary>
public enum EconomyErrorCode
{
    None = 0,
    PurchaseRejected = 10,
    InsufficientCurrency = 11,
    InsufficientGoods = 12,
    InvalidRevertCheckpointError = 13,
    LocalStorageStartupError = 20,
    LocalStorageAccessError = 21,
    ParseError = 30,
    ServerCommunicationError = 31,
    ServerRejectedRequest = 32,
    ServerScriptLoadingError = 33,
    InvalidItemSku = 40,
    FailedToRestore = 41,
    BillingNotSupported = 42,
    DeveloperError = 43,
    PrepareIncentiveError = 44,
    ApplyIncentiveError = 45,
    InvalidCouponCodeError = 46,
    AlreadyUsedCouponCodeError = 47,
    UnknownError = 50,
    FetchCustomAttributesError = 60,
    StoreCustomAttributesError = 61,
}
