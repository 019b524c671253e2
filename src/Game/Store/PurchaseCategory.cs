namespace Shopvane;

/// <summary>What can be bought for money.</summary>
public enum PurchaseCategory
{
    SoftCurrency,
    HardCurrency,
    SpecialCurrency,
    Package,
}
