namespace Shopvane;

/// <summary>Things of the build store that were given to the player. The store offers them for free until they are used.</summary>
public sealed class GrantedMarketItemInventory : WQInventory
{
    private const string UsedKey = "usedItems";

    private List<string> usedItems = [];

    public static bool isGranted(IProtoMarketItem marketItem) => marketItem.isGranted;

    public bool IsItemUsed(string itemName) => usedItems.Contains(itemName);

    public void ResetUsedItems(string itemName) => usedItems.RemoveAll(used => used == itemName);

    /// <summary>Adds a thing, and marks it as new in the store, as nothing else may tell the player that it waits there.</summary>
    public override void AddSilently(string itemName, int amount, bool allowMaxOverflow = false)
    {
        base.AddSilently(itemName, amount);
        if (SetGranted(itemName, true) is { } thing)
            WQAlertManager.AddAlert(itemName, ((MarketCategory)thing.marketCategory).ToString());
    }

    public override void RemoveSilently(string itemName, int amount)
    {
        base.RemoveSilently(itemName, amount);
        if (GetCount(itemName) == 0 && SetGranted(itemName, false) is not null)
            usedItems.Add(itemName);
    }

    public override BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = base.GetBlobDataToSave();
        if (usedItems.Count > 0)
            saved.Add(UsedKey, new BlobSaveList(usedItems.GetEnumerator()));
        return saved;
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        usedItems = QXUtil.GetList<string>(membersAndValues, UsedKey) ?? usedItems;
        foreach (var item in GetAllItems())
            SetGranted(item, true);
    }

    /// <summary>Marks the shared record, which isn't saved. Null when the store has no such thing.</summary>
    private static IProtoMarketItem? SetGranted(string itemName, bool granted)
    {
        var record = WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(itemName);
        record?.isGranted = granted;
        return record;
    }
}
