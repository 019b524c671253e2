namespace Shopvane;

public partial class StoreHouseManager
{
    /// <param name="goods">Shown at once, with its kind; null for the first kind.</param>
    public static void ShowStoreHousePanel(MarketGoodConf? goods)
    {
        var panel = WQUIManager.Instance?.OpenCustomDialog<StoreHousePanel>();
        if (panel != null && goods is not null)
            panel.SelectItem(goods);
    }

    /// <summary>Asks whether to pay for an order.</summary>
    /// <param name="confirm">Runs once it is paid.</param>
    public static void ShowStockConfirmDialog(MarketGoodConf goods, Action confirm, int number) =>
        WQUIManager.Instance?.OpenCustomDialog<StockConfirmDialog>()?.SetUp(goods, number, confirm);

    public static void ShowStoreHouseStockPanel() => WQUIManager.Instance?.OpenCustomDialog<StoreHouseStockPanel>();

    public static void ShowStoreHouseExpandPanel() => WQUIManager.Instance?.OpenCustomDialog<StoreHouseExpandPanel>();

    /// <summary>Asks whether to pay for a place for one more order at a time.</summary>
    public static void ShowStoreHouseStockExpandPanel()
    {
        if (NextStockSlot is not { } slot)
            return;
        var unit = LanguageConfManager.GetLanguageStrByKeyT(slot.unlockItem ?? "");
        Question.Ask(
            LanguageConfManager.GetLanguageStrByKeyT("StoreHouseSlotExpand_Title"),
            string.Format(LanguageConfManager.GetLanguageStrByKeyT("StoreHouseSlotExpand"), slot.unlockCount, unit),
            () => BuyStockSlot(slot));
    }

    /// <summary>The price of the next place for orders; null when all are open.</summary>
    internal static StockSlotConfig? NextStockSlot => MarketConfManager.instance!.marketStockSlotConfig.Find(s => s.index == StockUnlockCount);

    internal static void BuyStockSlot(StockSlotConfig slot)
    {
        // Bought once already.
        if (slot.index != StockUnlockCount)
            return;
        if (Pay(slot.unlockItem!, slot.unlockCount, "AddStockSlot"))
            AddStockSlot();
    }

    /// <summary>Takes the price, or offers what is missing.</summary>
    internal static bool Pay(string item, int price, string occasion)
    {
        var wallet = InventoryHelper.Currency!;
        if (wallet.GetCount(item) < price)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency(occasion, occasion, price, null, false, item);
            return false;
        }
        if (price > 0)
            wallet.Remove(item, price, "");
        return true;
    }
}
