namespace Shopvane;

/// <summary>A site that heroes explore, or the pen of a prized animal.</summary>
[ProtoDerivedFromData(209)]
[InheritedMembers(
    "prefab 3, icon 4, marketIcon 15, purchaseCosts 16, levelUnlock 17, showInMarket 19, marketPriority 20, maxInstances 21, "
    + "visibleExpression 22, buyableExpression 23, groupName 24, groupLimit 25, buildItem 26, buildAmount 27, sellPrice 28, "
    + "suppressAvailabilityAlert 29, constructionTimeSeconds 30, constructionAccelerationCashCost 31, constructionSteps 32, "
    + "upgradeCosts 33, constructionLoot 34, marketCategory 35, blobLoadLimit 36, limitedTimeExpression 37")]
public class ProtoRuin : ProtoMarketBuilding, IProtoVisual
{
    [ProtoMember(2), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(5), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem1 { get; set; }
    [ProtoMember(6)] public int entryCostAmount1 { get; set; }
    [ProtoMember(7), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem2 { get; set; }
    [ProtoMember(8)] public int entryCostAmount2 { get; set; }
    [ProtoMember(9), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem3 { get; set; }
    [ProtoMember(10)] public int entryCostAmount3 { get; set; }
    [ProtoMember(11)] public int timeRequiredForCompletionSeconds { get; set; }
    [ProtoMember(12)] public int fastFinishCost { get; set; }
    [ProtoMember(13)] public int numHeroSlots;
    [ProtoMember(14)] public string? panTarget { get; set; }
    [ProtoMember(51)] public RuinType ruinType { get; set; }
    [ProtoMember(52)] public ProtoMasteryLevel[] masteryLevels = [];
    [ProtoMember(54), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(55), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }

    /// <summary>The name of this kind of adventure in the statistics.</summary>
    public string TrackType => ruinType == RuinType.PrizedAnimal ? "prized_animals" : "farm_scene";
}
