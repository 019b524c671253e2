namespace Shopvane;

/// <summary>Buys what a requirement still lacks, for gems.</summary>
public class ButtonBuyCraftItem : Component
{
    [Runtime]
    public string ItemId = "";

    [Runtime]
    public int Amount, Price;

    [Callable]
    public void OnClick()
    {
        if (ItemManager.Instance == null || InventoryHelper.Currency is not { } purse)
            return;
        if (purse.GetCount(InventoryHelper.HardCurrency) < Price)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("crafting", ItemId, Price);
            return;
        }
        // Both are read before the purse changes, as the requirement then sets its next price here.
        var (reason, price) = ("ButtonBuyCraftItem:" + ItemId, Price);
        purse.Add(ItemId, Amount, reason);
        purse.Remove(InventoryHelper.HardCurrency, price, reason);
    }
}
