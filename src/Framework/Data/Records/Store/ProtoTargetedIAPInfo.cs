namespace Shopvane;

/// <summary>A package that a <see cref="ProtoTargetedIAP"/> names.</summary>
public class ProtoTargetedIAPInfo
{
    [ProtoMember(1), RefersTo(typeof(ProtoInAppPurchase))] public string? IAPPackageName;
}
