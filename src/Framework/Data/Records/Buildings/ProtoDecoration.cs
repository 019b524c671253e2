namespace Shopvane;

/// <summary>A decoration of the build store.</summary>
[ProtoDerivedFromData(202)]
[InheritedMembers(
    "marketIcon 5, purchaseCosts 6, levelUnlock 12, showInMarket 14, marketPriority 15, maxInstances 16, prefab 17, icon 19, "
    + "visibleExpression 21, buyableExpression 22, groupName 23, groupLimit 24, buildItem 25, buildAmount 26, sellPrice 27, "
    + "suppressAvailabilityAlert 28, marketCategory 29, blobLoadLimit 30, limitedTimeExpression 31")]
public class ProtoDecoration : ProtoMarketItem
{
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
}
