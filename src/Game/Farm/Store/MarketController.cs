namespace Shopvane;

/// <summary>Takes what was sold out of the storage. The build store itself is not open yet.</summary>
public class MarketController : Component
{
    public override void Start() => WQGameNotifications.InventorySell += OnInventorySell;

    public override void OnDestroy() => WQGameNotifications.InventorySell -= OnInventorySell;

    private static void OnInventorySell(string itemId) => InventoryHelper.Currency?.Remove(itemId, 1, "MarketController.InventorySell");
}
