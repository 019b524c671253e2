namespace Shopvane;

/// <summary>A field, tree, animal or machine that runs through stages and yields goods.</summary>
[ProtoDerivedFromData(204)]
[InheritedMembers(
    "marketIcon 5, purchaseCosts 6, levelUnlock 12, showInMarket 14, marketPriority 15, maxInstances 16, prefab 17, icon 19, "
    + "constructionTimeSeconds 21, constructionAccelerationCashCost 22, constructionSteps 23, upgradeCosts 24, constructionLoot 30, "
    + "visibleExpression 35, buyableExpression 36, groupName 47, groupLimit 48, buildItem 49, buildAmount 50, sellPrice 51, "
    + "suppressAvailabilityAlert 53, marketCategory 54, blobLoadLimit 56, limitedTimeExpression 60")]
public class ProtoMill : ProtoMarketBuilding, IProtoToolInteractStage, IProtoWaitStage, IProtoTapCollectStage, IProtoHarvestable, IProtoVisual
{
    /// <summary>Seconds that one growth step takes.</summary>
    [ProtoMember(2), ProtoValidateNonNegativeInt32] public int growthTimeSeconds { get; set; }

    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(20)] public string? description { get; set; }

    /// <summary>How many items can wait to be collected.</summary>
    [ProtoMember(32)] public int itemCap { get; set; }

    /// <summary>Items that one growth step yields.</summary>
    [ProtoMember(33)] public int harvestGrowthRate { get; set; }

    [ProtoMember(34)] public int fastFinishCost { get; set; }
    [ProtoMember(40), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }

    /// <summary>The item on the bubble of what is ready; "TreasureChest_01" makes a chest appear.</summary>
    [ProtoMember(41), RefersTo(typeof(ProtoInventoryItem), typeof(ProtoTreasureChest))] public string? lootItem { get; set; }

    /// <summary>The item that serves as the tool.</summary>
    [ProtoMember(42), RefersTo(typeof(ProtoInventoryItem))] public string? costType { get; set; }

    [ProtoMember(43)] public int costAmount { get; set; }
    [ProtoMember(44)] public int waitTime { get; set; }
    [ProtoMember(45), RefersTo(typeof(ProtoSound))] public string? onTapToolInteractSound { get; set; }
    [ProtoMember(46), RefersTo(typeof(ProtoSound))] public string? onTapToolCompleteSound { get; set; }
    [ProtoMember(52), RefersTo(typeof(ProtoSound))] public string? collectSound { get; set; }

    /// <summary>Whether missing tools are offered for gems.</summary>
    [ProtoMember(57)] public bool allowKeyBuyout { get; set; }

    [ProtoMember(58), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(59), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }
}
