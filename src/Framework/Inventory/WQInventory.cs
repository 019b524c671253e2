using System.Globalization;

namespace Shopvane;

/// <summary>A named store of counted things: coins, experience, flags, goods. It saves itself and reports every change.</summary>
public class WQInventory : Component, IUserBlobCallbacks2, IUserBlobCallbacksUniqueIdentifier
{
    private readonly OrderedDictionary<string, int> _inventory = [];

    [Authored] private string _name = "";
    [Authored] private List<string> _initialKeys = [];
    [Authored] private List<int> _initialValues = [];
    [Authored] private List<string> _needConfirmKeys = [];
    [Authored] private List<int> _needConfirmAmounts = [];

    public string UniqueIdentifier => _name;

    public IEnumerable<KeyValuePair<string, int>> Items => _inventory;

    public override void Awake()
    {
        for (var i = 0; i < _initialKeys.Count; i++)
            AddSilently(_initialKeys[i], _initialValues[i]);
    }

    public string GetName() => _name;

    /// <summary>The items themselves, not a copy.</summary>
    public OrderedDictionary<string, int> GetInventoryList() => _inventory;

    public List<string> GetAllItems() => [.. _inventory.Keys];

    public int GetCount(string itemName)
    {
        ArgumentNullException.ThrowIfNull(itemName);
        return _inventory.GetValueOrDefault(itemName);
    }

    /// <summary>Adds up to the item's limit and reports the change. The whole amount is reported, even if the limit cut it.</summary>
    public void Add(string itemName, int amount, string reason = "", bool allowMaxOverflow = false)
    {
        AddSilently(itemName, amount, allowMaxOverflow);
        WQEngineNotifications.RaiseResourceChanged(_name, itemName, GetCount(itemName), amount, allowMaxOverflow: true);
        if (amount != 0)
            WQEngineNotifications.RaiseInventoryCurrencyChanged(reason, itemName, amount);
    }

    /// <summary>Removes as much as there is and reports the change. Does nothing if there is none.</summary>
    public void Remove(string? itemName, int amount, string reason = "")
    {
        if (itemName is null || amount < 0 || amount > 0 && !_inventory.ContainsKey(itemName))
            return;
        RemoveSilently(itemName, amount);
        WQEngineNotifications.RaiseResourceChanged(_name, itemName, GetCount(itemName), -amount, allowMaxOverflow: false);
        WQEngineNotifications.RaiseInventoryCurrencyChanged(reason, itemName, -amount);
    }

    /// <summary>Adds something without reporting it. The first amount of an item is taken whole, whatever its limit.</summary>
    public virtual void AddSilently(string itemName, int amount, bool allowMaxOverflow = false)
    {
        Check(itemName, amount);
        if (!_inventory.TryGetValue(itemName, out var count))
            _inventory[itemName] = amount;
        else if (Math.Min((long)count + amount, allowMaxOverflow ? int.MaxValue : GetMaxValue(itemName)) is var sum && sum > count)
            _inventory[itemName] = (int)sum;
        WQInventoryTransactionLogger.Log(_name, InventoryTransactionType.ADD, itemName, amount);
        WQGameManager.RequestSaveUserBlob();
    }

    public virtual void RemoveSilently(string itemName, int amount)
    {
        Check(itemName, amount);
        if (amount == 0)
            return;
        if (!_inventory.TryGetValue(itemName, out var count))
            throw new InvalidOperationException(itemName + " not found in inventory.");
        // Keeps a double click from paying gems twice.
        if (itemName == InventoryHelper.HardCurrency)
            Button.Clicked?.Renew();
        if (amount == count)
            _inventory.Remove(itemName);
        else
            _inventory[itemName] = Math.Max(0, count - amount);
        WQInventoryTransactionLogger.Log(_name, InventoryTransactionType.DEDUCT, itemName, amount);
        WQGameManager.RequestSaveUserBlob();
    }

    public static int GetMaxValue(string itemName) =>
        WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemName) is { maxInventoryCount: > 0 and var cap } ? cap : int.MaxValue;

    public static bool AllowMaxOverflow(string itemName) =>
        WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemName)?.allowMaxOverflow ?? false;

    public bool IsAtInventoryCap(string itemName) => GetCount(itemName) >= GetMaxValue(itemName);

    public bool IsAboveInventoryCap(string itemName) => GetCount(itemName) > GetMaxValue(itemName);

    /// <summary>Whether everything is there. An item that is listed twice counts with its sum.</summary>
    public bool CheckInventory(IEnumerable<KeyValuePair<string, int>> items)
    {
        var needed = new Dictionary<string, long>();
        foreach (var (item, amount) in items)
        {
            needed[item] = needed.GetValueOrDefault(item) + amount;
            if (GetCount(item) < needed[item])
                return false;
        }
        return true;
    }

    /// <summary>Removes everything on the list, or nothing.</summary>
    public bool DeductInventory(IEnumerable<KeyValuePair<string, int>> items, string reason)
    {
        var list = items.ToList();
        if (!CheckInventory(list))
            return false;
        foreach (var (item, amount) in list)
            Remove(item, amount, reason);
        return true;
    }

    /// <summary>Whether the player should be asked before spending this much.</summary>
    public bool NeedConfirm(string itemName, int amount) =>
        _needConfirmKeys.IndexOf(itemName) is >= 0 and var index && amount >= _needConfirmAmounts[index];

    public virtual BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary();
        foreach (var (item, count) in _inventory)
            saved.Add(item, count);
        return saved;
    }

    /// <summary>Counts above a limit are cut, unless the item may exceed it. Members that aren't counts belong to derived classes.</summary>
    public virtual void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _inventory.Clear();
        foreach (var (item, value) in membersAndValues)
        {
            if (!int.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
                continue;
            var cap = GetMaxValue(item);
            if (count > cap && !AllowMaxOverflow(item))
            {
                WQEngineNotifications.RaiseInventoryCurrencyClamped(item, count);
                count = cap;
            }
            _inventory[item] = count;
        }
    }

    private static void Check(string itemName, int amount)
    {
        ArgumentNullException.ThrowIfNull(itemName);
        if (amount < 0)
            throw new ArgumentOutOfRangeException(nameof(amount), "must be a positive value");
    }
}
