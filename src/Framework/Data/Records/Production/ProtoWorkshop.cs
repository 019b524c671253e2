namespace Shopvane;

/// <summary>A building that crafts goods, or opens a feature at its level.</summary>
[ProtoDerivedFromData(210)]
[InheritedMembers(
    "marketIcon 5, purchaseCosts 6, levelUnlock 12, showInMarket 14, marketPriority 15, maxInstances 16, prefab 17, icon 19, "
    + "constructionTimeSeconds 21, constructionAccelerationCashCost 22, constructionSteps 23, upgradeCosts 24, constructionLoot 30, "
    + "visibleExpression 32, buyableExpression 33, groupName 34, groupLimit 35, buildItem 36, buildAmount 37, sellPrice 38, "
    + "suppressAvailabilityAlert 39, marketCategory 40, blobLoadLimit 42, limitedTimeExpression 43")]
public class ProtoWorkshop : ProtoMarketBuilding, IProtoSpawner, IProtoOpenClosed
{
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(20)] public string? description { get; set; }

    /// <summary>Animated visual at the building's spawn point.</summary>
    [ProtoMember(31), RefersTo(typeof(SceneObject))] public string? spawnName { get; set; }

    /// <summary>The building looks open while this is true, and closed when there is none.</summary>
    [ProtoMember(41)] public ProtoExpression? openExpression { get; set; }
}
