/*
 * Holds the settings of one decoration: how it looks, what it costs and when the store offers it.
 * It is a market item without construction stages, so there are no building times or upgrade
 * costs. Values that the data leaves out keep their defaults of 0, false or null. When an override
 * is made from a record, InitWithEntryList matches entries to fields by name and skips unknown
 * names silently, so a renamed property needs the same name there.
 */
namespace Shopvane;

/// <summary>A decoration of the build store.</summary>
[ProtoDerivedFromData(202)]
public class ProtoDecoration : ProtoData, IProtoMarketItem, IProtoPrefab, IProtoItem
{
    [ProtoMember(5), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    /// <summary>
    /// Each pair is an item id and its amount; null, not an empty array, when nothing was set.
    /// </summary>
    [ProtoMember(6), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoMember(12), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(14)] public bool showInMarket { get; set; }
    [ProtoMember(15)] public int marketPriority { get; set; }
    [ProtoMember(16)] public int maxInstances { get; set; }
    [ProtoMember(17), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(19), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
    [ProtoMember(21), ProtoSkipOverrideCodeGen] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(22), ProtoSkipOverrideCodeGen] public ProtoExpression? buyableExpression { get; set; }
    [ProtoMember(23)] public string? groupName { get; set; }
    [ProtoMember(24)] public int groupLimit { get; set; }
    [ProtoMember(25), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(26)] public int buildAmount { get; set; }
    [ProtoMember(27)] public int sellPrice { get; set; }
    [ProtoMember(28)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(29)] public int marketCategory { get; set; }
    [ProtoMember(30)] public int blobLoadLimit { get; set; }
    [ProtoMember(31), ProtoSkipOverrideCodeGen] public ProtoExpression? limitedTimeExpression { get; set; }

    /// <summary>
    /// Has no ProtoMember number, so it is not part of the stored data and starts false on a new
    /// record.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }
}
