namespace Shopvane;

/// <summary>A rule that picks packages for a kind of offer and a kind of player.</summary>
[ProtoDerivedFromData(224)]
public class ProtoTargetedIAP : ProtoData
{
    [ProtoMember(2)] public ProtoTargetedIAPInfo[] IAPPackages = [];
    [ProtoMember(3)] public TargetedIAPType IAPType;
    [ProtoMember(4)] public ProtoExpression? requirements;
    [ProtoMember(5)] public PlayerPurchaseCategory category;
    [ProtoMember(6)] public PlayerPurchaseTier tier;
}
