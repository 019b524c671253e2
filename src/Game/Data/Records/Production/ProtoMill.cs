/*
 * Describes one producer of goods and fills several roles at once: a store item, a construction
 * site, a stage worked with a tool, a stage that waits, a stage that is collected, and a source
 * that grows goods by steps. Code that drives one role sees the record through that role's
 * interface, so the same object serves them all. Some properties serve two roles, which means that
 * changing their type or meaning affects both. The record holds no progress; it only gives the
 * amounts and times to work with.
 */
namespace Shopvane;

/// <summary>A field, tree, animal or machine that runs through stages and yields goods.</summary>
[ProtoDerivedFromData(204)]
public class ProtoMill : ProtoData, IProtoMultiStageBuilding, IProtoMarketItem, IProtoToolInteractStage, IProtoWaitStage, IProtoTapCollectStage, IProtoPrefab, IProtoHarvestable, IProtoVisual, IProtoItem
{
    /// <summary>
    /// Length of one growth step and not of the whole growth. With 60 seconds here, a
    /// harvestGrowthRate of 2 and an itemCap of 10, an empty mill is full after 5 steps, or 300
    /// seconds.
    /// </summary>
    [ProtoMember(2), ProtoValidateNonNegativeInt32] public int growthTimeSeconds { get; set; }
    [ProtoMember(5), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoMember(12), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(14)] public bool showInMarket { get; set; }
    [ProtoMember(15)] public int marketPriority { get; set; }
    [ProtoMember(16)] public int maxInstances { get; set; }
    [ProtoMember(17), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(19), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
    [ProtoMember(21), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(22)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(23)] public int constructionSteps { get; set; }
    [ProtoMember(24), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    [ProtoMember(30), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    [ProtoMember(32)] public int itemCap { get; set; }
    [ProtoMember(33)] public int harvestGrowthRate { get; set; }
    [ProtoMember(34)] public int fastFinishCost { get; set; }
    [ProtoMember(35)] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(36)] public ProtoExpression? buyableExpression { get; set; }
    /// <summary>
    /// This property and lootItem each satisfy both IProtoHarvestable and IProtoTapCollectStage, so
    /// the two views can never show different loot.
    /// </summary>
    [ProtoMember(40), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    /// <summary>
    /// The id may belong to either of two record types, so a lookup among inventory items alone can
    /// miss a treasure chest.
    /// </summary>
    [ProtoMember(41), RefersTo(typeof(ProtoInventoryItem), typeof(ProtoTreasureChest))] public string? lootItem { get; set; }
    /// <summary>
    /// Read together with costAmount: the id says which item a tool use takes, the amount how many.
    /// </summary>
    [ProtoMember(42), RefersTo(typeof(ProtoInventoryItem))] public string? costType { get; set; }
    [ProtoMember(43)] public int costAmount { get; set; }
    /// <summary>
    /// Belongs to the wait stage and is separate from growthTimeSeconds; changing one does not
    /// change the other.
    /// </summary>
    [ProtoMember(44)] public int waitTime { get; set; }
    [ProtoMember(45), RefersTo(typeof(ProtoSound))] public string? onTapToolInteractSound { get; set; }
    [ProtoMember(46), RefersTo(typeof(ProtoSound))] public string? onTapToolCompleteSound { get; set; }
    [ProtoMember(47)] public string? groupName { get; set; }
    [ProtoMember(48)] public int groupLimit { get; set; }
    [ProtoMember(49), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(50)] public int buildAmount { get; set; }
    [ProtoMember(51)] public int sellPrice { get; set; }
    [ProtoMember(52), RefersTo(typeof(ProtoSound))] public string? collectSound { get; set; }
    [ProtoMember(53)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(54)] public int marketCategory { get; set; }
    [ProtoMember(56)] public int blobLoadLimit { get; set; }

    /// <summary>Missing tools are offered for gems.</summary>
    [ProtoMember(57)] public bool allowKeyBuyout { get; set; }

    [ProtoMember(58), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(59), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }
    [ProtoMember(60)] public ProtoExpression? limitedTimeExpression { get; set; }

    /// <summary>
    /// Lives only in memory, as it has no ProtoMember number, and is false until something sets it.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }
}
