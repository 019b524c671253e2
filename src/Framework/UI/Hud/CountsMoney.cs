namespace Shopvane;

/// <summary>For a HUD that is only there to count: its counters show what the player has.</summary>
public class CountsMoney : Component
{
    public override void Start()
    {
        foreach (var display in Get<WQHud>()!.ResourceDisplays)
            display.SetAmount(InventoryHelper.CountOf(display.ResourceName));
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency")
            Get<WQHud>()!.UpdateHudResources(itemName, amount, delta);
    }
}
