namespace Shopvane;

/// <summary>What one variant of a flash sale offers.</summary>
public class ProtoFlashSalePackage
{
    [ProtoMember(1)] public int experimentVariant;
    [ProtoMember(2), RefersTo(typeof(ProtoInAppPurchase))] public string[] iapKeys { get; set; } = [];
}
