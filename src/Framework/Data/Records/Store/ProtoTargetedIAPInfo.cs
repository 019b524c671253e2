namespace Shopvane;

/// <summary>A package named by a rule.</summary>
public class ProtoTargetedIAPInfo
{
    [ProtoMember(1), RefersTo(typeof(ProtoInAppPurchase))] public string? IAPPackageName;
}
