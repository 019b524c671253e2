namespace Shopvane;

/// <summary>Counts, gives, takes and buys what the player owns.</summary>
public static class InventoryHelper
{
    public static WQInventory? Currency => Find("currency");

    public static WQInventory? Flags => Find("flags");

    /// <summary>Rewards that are on their way to the counters.</summary>
    public static WQInventory? Doobers => Find("doobers");

    public static GrantedMarketItemInventory? GrantedMarketItems => Find("grantedItem") as GrantedMarketItemInventory;

    public static string HardCurrency => WQProtoDatabase.GetSetting("HardCostCurrency")?.stringValue ?? "key";

    public static string SoftCurrency => WQProtoDatabase.GetSetting("SoftCostCurrency")?.stringValue ?? "coin";

    /// <summary>How much of an item the player has.</summary>
    public static int CountOf(string item) => Currency?.GetCount(item) ?? 0;

    /// <summary>Whether this many coins hardly matter to the player's purse.</summary>
    public static bool IsSmallChange(int coins) => coins < CountOf(SoftCurrency) / 20;

    public static void AddItem(string inventoryName, string itemName, int amount, string reason) =>
        Find(inventoryName)?.Add(itemName, amount, reason);

    /// <summary>
    /// Notes an item that is the player's already, but is only handed over in a moment. If the game ends before that, the next start hands it over.
    /// </summary>
    public static void Promise(string item, int amount) => Doobers?.AddSilently(item, amount);

    /// <summary>Deletes the note. Call this in the frame in which the item is handed over.</summary>
    public static void KeepPromise(string item, int amount) => Doobers?.RemoveSilently(item, amount);

    /// <summary>Pays from the player's purse. If that holds too little, nothing is taken, and the player is told what is missing.</summary>
    /// <param name="reason">The reason that is reported with the change.</param>
    /// <param name="occasion">Names the purchase in the statistics of what was too expensive.</param>
    public static bool Pay(string item, int price, string reason = "", string occasion = "")
    {
        if (Currency is not { } purse)
            return false;
        if (purse.GetCount(item) < price)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency(occasion, occasion, price, null, closeAllDialog: false, item);
            return false;
        }
        if (price > 0)
            purse.Remove(item, price, reason);
        return true;
    }

    public static void AddProgress(int amount) => Currency?.Add("progress", amount, "Progress");

    public static void ResetProgress() => Currency?.Remove("progress", Currency.GetCount("progress"), "ResetProgress");

    public static void SetItemMinimumTo(string inventoryName, string itemName, int minimum, string reason)
    {
        if (Find(inventoryName) is { } inventory && inventory.GetCount(itemName) is var count && count < minimum)
            inventory.Add(itemName, minimum - count, reason);
    }

    /// <summary>The value of a flag; 0 if it was never set.</summary>
    public static int GetFlag(string flagName) => Flags?.GetCount(flagName) ?? 0;

    public static void SetFlag(string flagName, int value)
    {
        if (Flags is not { } flags)
            return;
        var change = value - flags.GetCount(flagName);
        if (change < 1)
            flags.Remove(flagName, -change, "Flag");
        else
            flags.Add(flagName, change, "Flag");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Raises a flag to this value, but never lowers it.</summary>
    public static void HighWaterFlag(string highWaterFlagName, int current) => SetItemMinimumTo("flags", highWaterFlagName, current, "Flag");

    public static bool CheckItems(IEnumerable<KeyValuePair<string, int>> requirement, WQInventory fromInventory) =>
        requirement.All(need => fromInventory.GetCount(need.Key) >= need.Value);

    public static Dictionary<string, int> GetRemainingItems(IEnumerable<KeyValuePair<string, int>> requirement, WQInventory fromInventory)
    {
        var missing = new Dictionary<string, int>();
        foreach (var (item, need) in requirement)
            if (fromInventory.GetCount(item) is var have && have < need)
                missing[item] = need - have;
        return missing;
    }

    /// <summary>The price in gems of everything that is missing.</summary>
    public static int GetRemainingItemsCost(IEnumerable<KeyValuePair<string, int>> requirement, WQInventory fromInventory) =>
        requirement.Sum(need => GetRemainingItemCost(need.Key, need.Value, fromInventory));

    public static int GetRemainingItemCost(string itemName, int requiredCount, WQInventory fromInventory) =>
        fromInventory.GetCount(itemName) is var have && have < requiredCount ? PriceOf(itemName, requiredCount - have) : 0;

    /// <param name="agreedPrice">The most gems that may be taken for missing goods: more may be missing now than when the player saw the price.</param>
    public static bool DeductRequirements(
        IEnumerable<KeyValuePair<string, int>>? requirement, WQInventory fromInventory, string reason, int agreedPrice = int.MaxValue)
    {
        var crownCost = 0;
        return GetRemainingItemsCost(requirement ?? [], fromInventory) <= agreedPrice
            && DeductRequirements(requirement, fromInventory, ref crownCost, null, reason);
    }

    /// <summary>Takes what is needed, and buys what is missing for gems. If there aren't enough gems, nothing is taken.</summary>
    /// <param name="requirement">Items with their counts; no item twice.</param>
    /// <param name="fromInventory">The inventory that pays for everything.</param>
    /// <param name="crownCost">Set to the price in gems if there was one.</param>
    /// <param name="resourcesPurchased">Receives what was bought.</param>
    /// <param name="reason">The reason that is reported with every change.</param>
    public static bool DeductRequirements(
        IEnumerable<KeyValuePair<string, int>>? requirement, WQInventory fromInventory,
        ref int crownCost, Dictionary<string, int>? resourcesPurchased, string reason)
    {
        var deductions = new Dictionary<string, int>();
        var purchases = new Dictionary<string, int>(resourcesPurchased ?? []);
        var price = 0;
        foreach (var (item, need) in requirement ?? [])
        {
            var have = fromInventory.GetCount(item);
            if (Math.Min(have, need) is > 0 and var held)
                deductions.Add(item, held);
            if (have >= need)
                continue;
            price += PriceOf(item, need - have);
            purchases.Add(item, need - have);
        }
        if (price != 0)
            crownCost = price;
        // Gems may be on the list themselves: there must be enough for both.
        if (fromInventory.GetCount(HardCurrency) < (long)price + deductions.GetValueOrDefault(HardCurrency))
            return false;
        if (price != 0)
            fromInventory.Remove(HardCurrency, price, reason);
        if (resourcesPurchased != null)
            foreach (var (item, count) in purchases)
                resourcesPurchased[item] = count;
        return fromInventory.DeductInventory(deductions, reason);
    }

    private static int PriceOf(string item, int count) => ItemManager.Instance?.GetItemCost(item, count) ?? count;

    private static WQInventory? Find(string name) => WQPlayer.Instance?.GetInventory(name);
}
