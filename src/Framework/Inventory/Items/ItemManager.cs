namespace Shopvane;

/// <summary>
/// The catalogue of items: where they are made, what they cost in gems, and which goods of the build store the player has seen.
/// </summary>
public class ItemManager : SavedComponent
{
    private readonly Dictionary<string, List<string>> _locationData = [];
    private readonly Dictionary<string, string> _millItems = [];
    private readonly List<string> _seenItemKeys = [];
    private Dictionary<string, ProtoInventoryItem>? _itemData;

    public static ItemManager? Instance { get; private set; }

    /// <summary>The group of mills that produces an item, by item.</summary>
    internal IReadOnlyDictionary<string, string> MillsByItem => _millItems;

    public override void Attached()
    {
        if (GetType() == typeof(ItemManager))
            Instance = this;
    }

    public override void Start()
    {
        _itemData = WQProtoDatabase.GetDataByType<ProtoInventoryItem>();
        foreach (var item in _itemData?.Values ?? Enumerable.Empty<ProtoInventoryItem>())
            foreach (var location in (ReadOnlySpan<string?>)[item.source1, item.source2, item.source3, item.craftingLocationOverride])
                if (!string.IsNullOrEmpty(location))
                {
                    if (!_locationData.TryGetValue(location, out var made))
                        _locationData[location] = made = [];
                    made.Add(item.id);
                }
        foreach (var mill in WQProtoDatabase.All<ProtoMill>())
            if (mill.lootItem != null)
                _millItems[mill.lootItem] = mill.groupName ?? "";
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        _itemData = null;
        _locationData.Clear();
    }

    public ProtoInventoryItem? GetItem(string? itemName) =>
        string.IsNullOrEmpty(itemName) ? null : _itemData?.GetValueOrDefault(itemName);

    /// <summary>The price in gems. Coins are converted at the rate of the player's level, and cost at least one gem. An unknown item costs one gem.</summary>
    public int GetItemCost(string itemName, int amount)
    {
        if (itemName == InventoryHelper.HardCurrency)
            return amount;
        if (itemName != InventoryHelper.SoftCurrency)
            return GetItem(itemName) is { } item ? amount * item.hardCashPrice : 1;
        return Math.Max(1, amount / Math.Max(1, WQLevelManager.CoinsPerGem));
    }

    /// <summary>The items made at a place. One of several alike, such as "mill,3", makes what its kind makes.</summary>
    public List<string> GetItemsByLocation(string location) =>
        _locationData.GetValueOrDefault(location) ?? _locationData.GetValueOrDefault(BaseId(location)) ?? [];

    /// <summary>The items made by the place's group, followed by those of the place itself.</summary>
    public List<string> GetItemsByLocationOrLocationGroup(string location)
    {
        var id = BaseId(location);
        var group = WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id)?.groupName;
        var items = group is null ? [] : (_locationData.GetValueOrDefault(group) ?? []).Distinct().ToList();
        items.AddRange(_locationData.GetValueOrDefault(id) ?? []);
        return items;
    }

    public static Dictionary<string, IProtoMarketItem> GetBuyableItems() =>
        (WQProtoDatabase.GetDataByType<IProtoMarketItem>() ?? []).Where(item => item.Value.IsBuyable()).ToDictionary();

    public Dictionary<string, IProtoMarketItem> GetPreviouslyUnseenMarketItems() =>
        GetBuyableItems().Where(item => !HasSeenItemId(item.Key)).ToDictionary();

    /// <summary>Adds alerts for what has become available since the last look. Those for things that cost gems only begin at a later level.</summary>
    public void CheckForAndNotifyOfMarketUnlocks()
    {
        var tellsPremium = WQLevelManager.CurLevel >= (int)WQProtoDatabase.GetSetting("AlertPremiumMarketItemLevel");
        foreach (var (id, item) in GetPreviouslyUnseenMarketItems())
        {
            if (!item.suppressAvailabilityAlert && (tellsPremium || !item.IsPremium()))
                WQAlertManager.AddAlert(id, ((MarketCategory)item.marketCategory).ToString());
            RegisterSeenItemId(id);
        }
    }

    public bool HasSeenItemId(string itemId) => _seenItemKeys.Contains(SeenKey(itemId));

    public void RegisterSeenItemId(string itemId)
    {
        if (HasSeenItemId(itemId))
            return;
        _seenItemKeys.Add(SeenKey(itemId));
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        // Keys of groups begin with "-" and are kept as they are.
        foreach (var key in fields.Texts("seenItems", _seenItemKeys).Except(_seenItemKeys))
            RegisterSeenItemId(key);
    }

    /// <summary>A new player is only told of what becomes available later.</summary>
    private void OnEntitiesLoaded()
    {
        if (_seenItemKeys.Count > 0)
            return;
        foreach (var id in GetBuyableItems().Keys)
            RegisterSeenItemId(id);
    }

    /// <summary>The key under which an item is marked as seen. A player who has seen one thing of a group has seen them all.</summary>
    private static string SeenKey(string itemId) =>
        WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(itemId) is { groupName: { Length: > 0 } group } ? "-" + group : itemId;

    /// <summary>The id without its number: "mill" for "mill,3", the third mill.</summary>
    private static string BaseId(string id) => id.Split(',')[0];
}
