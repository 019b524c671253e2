namespace Shopvane;

/// <summary>What one item's record says about the player's world.</summary>
public static class InventoryExtensions
{
    /// <summary>Where the item is made, buildings first, then land.</summary>
    public static List<string> locations(this ProtoInventoryItem item) =>
    [
        .. Known(item.source1, item.source2, item.source3),
        .. Known(item.expansion1, item.expansion2).Select(LandExpansionManager.getProtoLandId),
    ];

    /// <summary>Whether every place that makes the item stands in the world.</summary>
    public static bool CanCraft(this ProtoInventoryItem item) =>
        item.locations().TrueForAll(place => WQEntitiesManager.GetWorldEntitiesByGroupName(place).Count > 0);

    /// <summary>Whether the player has bought land that brings the item forth.</summary>
    public static bool HasExpansion(this ProtoInventoryItem item) =>
        LandExpansionManager.Instance is { } land && item.locations().Exists(land.IsPurchased);

    /// <summary>Whether the player's world has the buildings for the item, or the land.</summary>
    public static bool IsAtHome(this ProtoInventoryItem item) => item.CanCraft() || item.HasExpansion();

    /// <summary>Whether merchants ask for the item at this level: the player may have it, and has not outgrown it.</summary>
    public static bool IsWantedAt(this ProtoInventoryItem item, int level) =>
        item.showInStorage && level >= item.levelUnlock && level < item.hideInMerchantLevel;

    /// <summary>Whether the player's level is too low for the item.</summary>
    public static bool locked(this ProtoInventoryItem item) => WQLevelManager.Instance == null || WQLevelManager.CurLevel < item.levelUnlock;

    /// <summary>Minutes that it takes to make one. What helpers take off is already subtracted.</summary>
    public static float timeMinutes(this ProtoInventoryItem item) => MathF.Round(item.creationTimeSeconds * (1f - HelperBonus.FasterCrafting / 1000f)) / 60f;

    /// <summary>Whether the player's world can bring the item forth, with all that goes into it.</summary>
    public static bool CanMakeItem(this ItemManager items, string? itemName) => items.CanMakeItem(itemName, []);

    private static IEnumerable<string> Known(params string?[] names) =>
        names.Where(static name => !string.IsNullOrEmpty(name)).Select(static name => name!);

    /// <param name="above">The items that this one goes into: none can be made of itself.</param>
    private static bool CanMakeItem(this ItemManager items, string? itemName, HashSet<string> above)
    {
        if (items.GetItem(itemName) is not { } item)
            return true;
        if (!above.Add(item.id))
            return false;
        var isMade = item.locations().Count > 0
            ? item.IsAtHome()
            : !items.MillsByItem.TryGetValue(item.id, out var mills) || WQEntitiesManager.GetWorldEntitiesByGroupName(mills).Count > 0;
        var isPossible = isMade && (item.purchaseCosts ?? []).All(cost => items.CanMakeItem(cost.Key, above));
        above.Remove(item.id);
        return isPossible;
    }
}
