/*
 * Joins the store entry of a house with the settings for building it. Buying and building have
 * separate costs: purchaseCosts belongs to the store, upgradeCosts to the first construction stage
 * and constructionAccelerationCashCost to skipping the timed stage. The heroType of the house uses
 * the same enum as ProtoHero, whose heroHouse property holds the id of such a record.
 */
namespace Shopvane;

/// <summary>A home for heroes of one type.</summary>
[ProtoDerivedFromData(231)]
public class ProtoHeroHouse : ProtoData, IProtoMultiStageBuilding, IProtoMarketItem, IProtoPrefab, IProtoItem
{
    [ProtoMember(2), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(3), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(4), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [ProtoMember(5), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoMember(6), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(8)] public bool showInMarket { get; set; }
    [ProtoMember(9)] public int marketPriority { get; set; }
    [ProtoMember(10)] public int maxInstances { get; set; }
    [ProtoMember(11), ProtoSkipOverrideCodeGen] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(12), ProtoSkipOverrideCodeGen] public ProtoExpression? buyableExpression { get; set; }
    [ProtoMember(13)] public string? groupName { get; set; }
    [ProtoMember(14)] public int groupLimit { get; set; }
    [ProtoMember(15), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(16)] public int buildAmount { get; set; }
    [ProtoMember(17)] public int sellPrice { get; set; }
    [ProtoMember(18)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(19)] public int marketCategory { get; set; }
    [ProtoMember(20)] public int blobLoadLimit { get; set; }
    [ProtoMember(21), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(22)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(23)] public int constructionSteps { get; set; }
    [ProtoMember(24), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    /// <summary>
    /// The interface offers only a getter, so code that holds an IProtoMultiStageBuilding cannot
    /// replace the array; the setter is there on the record itself. In an override the pairs become
    /// one text: 5 of "wood" and 2 of "nail" read "&lt;wood,5&gt;&lt;nail,2&gt;".
    /// </summary>
    [ProtoMember(25), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    [ProtoMember(26), ProtoSkipOverrideCodeGen] public ProtoExpression? limitedTimeExpression { get; set; }
    [ProtoMember(31)] public HeroType heroType { get; set; }

    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }

    /// <summary>
    /// Computed from heroType, so it follows a changed type at once. Keep it in step with
    /// ProtoHero.IsPet, or pets and their houses no longer agree.
    /// </summary>
    public bool IsPetHouse => heroType is HeroType.Dog or HeroType.Cat;
}
