namespace Shopvane;

/// <summary>Picks a package for a kind of offer and player.</summary>
[ProtoDerivedFromData(224)]
public class ProtoTargetedIAP : ProtoData
{
    [ProtoMember(2), ProtoSkipOverrideCodeGen] public ProtoTargetedIAPInfo[] IAPPackages = [];
    [ProtoMember(3)] public TargetedIAPType IAPType;
    [ProtoMember(4), ProtoSkipOverrideCodeGen] public ProtoExpression? requirements;
    [ProtoMember(5)] public PlayerPurchaseCategory category;
    [ProtoMember(6)] public PlayerPurchaseTier tier;
}
