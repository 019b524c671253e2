namespace Shopvane;

/// <summary>What was bought for money.</summary>
public enum PurchaseCategory
{
    SoftCurrency,
    HardCurrency,
    SpecialCurrency,
    Package,
}
