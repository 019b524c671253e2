namespace Shopvane;

public enum TargetedIAPType
{
    InAppPurchaseCoins,
    InAppPurchaseCrowns,
    InAppPurchasePearls,
    OutOfCurrencyCrowns,
    OutOfCurrencyCoins,
    OutOfCurrencyPearls,
    OldInAppPurchaseCoins,
    OldInAppPurchaseCrowns,
    OldInAppPurchasePearls,
}
