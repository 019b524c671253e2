/*
 * Describes one character: its store entry, its looks and the ruin and house it is tied to. Links
 * to other records are kept as id strings, with RefersTo telling which kind of record or asset the
 * id belongs to, so they have to be looked up before use. The only logic is IsPet, which is worked
 * out from heroType at each call and never stored. Market properties have the same names as in
 * ProtoDecoration but other numbers, for example 6 instead of 12 for levelUnlock, so attributes
 * cannot be copied between the two.
 */
namespace Shopvane;

/// <summary>A farm hand, pet, knight or other character.</summary>
[ProtoDerivedFromData(205)]
public class ProtoHero : ProtoData, IProtoMarketItem, IProtoPrefab, IProtoVisual, IProtoItem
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
    [ProtoMember(21), ProtoSkipOverrideCodeGen] public ProtoExpression? limitedTimeExpression { get; set; }
    /// <summary>
    /// Starts as an empty array, so a hero without special items can be looped over without the
    /// null check that purchaseCosts needs.
    /// </summary>
    [ProtoMember(22), RefersTo(typeof(ProtoInventoryItem))] public string[] specialItems { get; set; } = [];
    [ProtoMember(31)] public string? gender { get; set; }
    [ProtoMember(32)] public HeroType heroType { get; set; }
    [ProtoMember(33)] public int sortPriority { get; set; }
    [ProtoMember(34), RefersTo(typeof(ProtoRuin))] public string? unlockWithRuin { get; set; }
    [ProtoMember(35), RefersTo(typeof(ProtoHeroHouse))] public string? heroHouse { get; set; }

    /// <summary>From 1; 0 reserves none.</summary>
    [ProtoMember(36)] public int reservedHeroHousePosition { get; set; }

    [ProtoMember(37), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(38), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }

    /// <summary>
    /// State of the running game rather than data: without a ProtoMember number it is not stored
    /// with the record.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }

    /// <summary>
    /// Dog and Cat give true and every other type false. A new kind of pet has to be added here and
    /// in ProtoHeroHouse.IsPetHouse, which repeats the test.
    /// </summary>
    public bool IsPet => heroType is HeroType.Dog or HeroType.Cat;
}
