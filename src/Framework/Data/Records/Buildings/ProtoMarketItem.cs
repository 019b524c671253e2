namespace Shopvane;

/// <summary>Something that the build store sells. Each derived class gives these members numbers of its own.</summary>
public abstract class ProtoMarketItem : ProtoData, IProtoMarketItem, IProtoPrefab, IProtoItem
{
    [RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    public bool showInMarket { get; set; }
    public int marketPriority { get; set; }
    public int maxInstances { get; set; }
    public ProtoExpression? visibleExpression { get; set; }
    public ProtoExpression? buyableExpression { get; set; }
    public ProtoExpression? limitedTimeExpression { get; set; }
    [RefersTo(typeof(IProtoMarketItem))] public string? groupName { get; set; }
    public int groupLimit { get; set; }
    [RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    public int buildAmount { get; set; }
    public int sellPrice { get; set; }
    public bool suppressAvailabilityAlert { get; set; }
    public int marketCategory { get; set; }
    public int blobLoadLimit { get; set; }

    /// <summary>Set by the game; the data file doesn't have it.</summary>
    public bool isGranted { get; set; }
}
