namespace Shopvane;

/// <summary>What one item's record says about the player's world.</summary>
public static class InventoryExtensions
{
    /// <summary>Where the item is made, buildings first, then land.</summary>
    public static List<string> locations(this ProtoInventoryItem item) =>
    [
        .. new[] { item.source1, item.source2, item.source3 }.Where(static place => !string.IsNullOrEmpty(place)).Select(static place => place!),
        .. new[] { item.expansion1, item.expansion2 }.Where(static land => !string.IsNullOrEmpty(land)).Select(static land => LandExpansionManager.getProtoLandId(land!)),
    ];

    /// <summary>Every place that makes it stands in the world.</summary>
    public static bool CanCraft(this ProtoInventoryItem item) =>
        item.locations().TrueForAll(place => WQEntitiesManager.GetWorldEntitiesByGroupName(place).Count > 0);

    /// <summary>The player has bought land that brings it forth.</summary>
    public static bool HasExpansion(this ProtoInventoryItem item) =>
        LandExpansionManager.Instance is { } land && item.locations().Exists(land.IsPurchased);

    /// <summary>The player's level is too low for it.</summary>
    public static bool locked(this ProtoInventoryItem item) => WQLevelManager.Instance == null || WQLevelManager.CurLevel < item.levelUnlock;

    /// <summary>How long one is made, with what helpers take off.</summary>
    public static float timeMinutes(this ProtoInventoryItem item) => MathF.Round(item.creationTimeSeconds * (1f - HelperBonus.FasterCrafting / 1000f)) / 60f;
}
