/*
 * Combines four groups of settings in one record: the visit with its entry costs, time and loot,
 * the store entry, the construction, and the looks. The visit and the construction have separate
 * values that are easily confused: lootTableId and timeRequiredForCompletionSeconds belong to the
 * visit, constructionLoot and constructionTimeSeconds to the building work. TrackType is the only
 * logic and derives its text from ruinType.
 */
namespace Shopvane;

/// <summary>A site that heroes explore, or the pen of a prized animal.</summary>
[ProtoDerivedFromData(209)]
public class ProtoRuin : ProtoData, IProtoMultiStageBuilding, IProtoMarketItem, IProtoPrefab, IProtoVisual, IProtoItem
{
    [ProtoMember(2), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(3), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(4), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    /// <summary>
    /// Item and amount belong together by their last digit, so entryCostItem2 goes with
    /// entryCostAmount2. The three slots are separate properties and not a list; code that handles
    /// the costs has to go through them one by one, and an unused slot has a null item and an
    /// amount of 0.
    /// </summary>
    [ProtoMember(5), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem1 { get; set; }
    [ProtoMember(6)] public int entryCostAmount1 { get; set; }
    [ProtoMember(7), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem2 { get; set; }
    [ProtoMember(8)] public int entryCostAmount2 { get; set; }
    [ProtoMember(9), RefersTo(typeof(ProtoInventoryItem))] public string? entryCostItem3 { get; set; }
    [ProtoMember(10)] public int entryCostAmount3 { get; set; }
    [ProtoMember(11)] public int timeRequiredForCompletionSeconds { get; set; }
    [ProtoMember(12)] public int fastFinishCost { get; set; }
    /// <summary>
    /// A field, unlike its neighbours, so reflection over properties alone does not find it, and an
    /// interface could not declare it as it stands.
    /// </summary>
    [ProtoMember(13)] public int numHeroSlots;
    [ProtoMember(14)] public string? panTarget { get; set; }
    [ProtoMember(15), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [ProtoMember(16), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoMember(17), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(19)] public bool showInMarket { get; set; }
    [ProtoMember(20)] public int marketPriority { get; set; }
    [ProtoMember(21)] public int maxInstances { get; set; }
    [ProtoMember(22), ProtoSkipOverrideCodeGen] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(23), ProtoSkipOverrideCodeGen] public ProtoExpression? buyableExpression { get; set; }
    [ProtoMember(24)] public string? groupName { get; set; }
    [ProtoMember(25)] public int groupLimit { get; set; }
    [ProtoMember(26), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(27)] public int buildAmount { get; set; }
    [ProtoMember(28)] public int sellPrice { get; set; }
    [ProtoMember(29)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(30), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(31)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(32)] public int constructionSteps { get; set; }
    [ProtoMember(33), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    [ProtoMember(34), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    [ProtoMember(35)] public int marketCategory { get; set; }
    [ProtoMember(36)] public int blobLoadLimit { get; set; }
    [ProtoMember(37), ProtoSkipOverrideCodeGen] public ProtoExpression? limitedTimeExpression { get; set; }
    /// <summary>
    /// Decides TrackType: PrizedAnimal gives "prized_animals", and any other value, a newly added
    /// type included, falls to "farm_scene".
    /// </summary>
    [ProtoMember(51)] public RuinType ruinType { get; set; }
    /// <summary>
    /// Also a field. It starts empty and not null, so a ruin without mastery levels can be looped
    /// over directly.
    /// </summary>
    [ProtoMember(52), ProtoSkipOverrideCodeGen] public ProtoMasteryLevel[] masteryLevels = [];
    [ProtoMember(54), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(55), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }

    /// <summary>
    /// Not numbered and therefore not stored; a newly made record starts with false.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }

    /// <summary>Kind of adventure in the statistics.</summary>
    public string TrackType => ruinType == RuinType.PrizedAnimal ? "prized_animals" : "farm_scene";
}
