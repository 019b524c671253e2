namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>The price of the next place for orders; null when all are open.</summary>
    public static StockSlotConfig? NextStockSlot => MarketConfManager.instance!.marketStockSlotConfig.Find(s => s.index == StockUnlockCount);

    /// <summary>Whether the player has enough for another place for orders, and then for an order of these goods.</summary>
    public static bool CanPayForPlaceAnd(MarketGoodConf goods)
    {
        var coins = InventoryHelper.CountOf(InventoryHelper.SoftCurrency) - PriceOf(goods);
        return coins >= 0 && NextStockSlot is { } slot
            && slot.unlockCount <= (slot.unlockItem == InventoryHelper.SoftCurrency ? coins : InventoryHelper.CountOf(slot.unlockItem!));
    }

    /// <param name="goods">The goods that the window shows at once; null for the first kind.</param>
    public static void ShowStoreHousePanel(MarketGoodConf? goods)
    {
        var panel = WQUIManager.Instance?.OpenCustomDialog<StoreHousePanel>();
        if (panel != null && goods is not null)
            panel.SelectItem(goods);
    }

    /// <summary>Opens the window in the evening, where one click orders the goods for the next day.</summary>
    public static void ShowGoodsForTomorrow()
    {
        if (WQUIManager.Instance?.OpenCustomDialog<StoreHousePanel>()?.Owner.GetInChildren<MissingGoodsButton>() is { } button)
            button.isForTomorrow = true;
    }

    /// <summary>
    /// Orders goods. When there is no room or no place for the order, it offers to buy some. Whoever buys a place gets the order, too, if the coins are enough.
    /// </summary>
    /// <param name="confirm">Runs once it is paid.</param>
    public static void Order(MarketGoodConf goods, Action confirm)
    {
        if (!HasRoomForOrder)
        {
            MarketTools.Notice("StockStorehouseFull");
            ShowStoreHouseExpandPanel();
        }
        else if (HasPlaceForOrder && !Lessons.IsOnRails())
            Pay(PriceOf(goods), confirm);
        else if (HasPlaceForOrder)
            MarketShelf.Restock(goods, confirm, StockCount);
        else
        {
            MarketTools.Notice("StockStoreSlotUsingFull");
            if (StockUnlockCount < StockMaxCount)
                ShowStoreHouseStockExpandPanel(() =>
                {
                    if (PriceOf(goods) <= InventoryHelper.CountOf(InventoryHelper.SoftCurrency))
                        Pay(PriceOf(goods), confirm);
                });
        }
    }

    /// <summary>Pays for an order, as long as there is a place for it.</summary>
    public static void Pay(int price, Action confirm)
    {
        if (!HasPlaceForOrder || !InventoryHelper.Pay(InventoryHelper.SoftCurrency, price, "Restock"))
            return;
        GameCenter.SendPageTypeLog(2, "22", "确认进货", "");
        confirm();
    }

    /// <summary>Asks whether to pay for an order.</summary>
    /// <param name="confirm">Runs once it is paid.</param>
    public static void ShowStockConfirmDialog(MarketGoodConf goods, Action confirm, int number) =>
        WQUIManager.Instance?.OpenCustomDialog<StockConfirmDialog>()?.SetUp(goods, number, confirm);

    public static void ShowStoreHouseStockPanel() => WQUIManager.Instance?.OpenCustomDialog<StoreHouseStockPanel>();

    public static void ShowStoreHouseExpandPanel() => WQUIManager.Instance?.OpenCustomDialog<StoreHouseExpandPanel>();

    /// <summary>Asks whether to buy a place for one more order at a time.</summary>
    /// <param name="bought">Runs once it is paid.</param>
    public static void ShowStoreHouseStockExpandPanel(Action bought)
    {
        if (NextStockSlot is not { } slot)
            return;
        var unit = GameText.Of(slot.unlockItem ?? "");
        Question.Ask(
            GameText.Of("StoreHouseSlotExpand_Title"),
            GameText.Of("StoreHouseSlotExpand", LocaleFormatter.formatNumber(slot.unlockCount), unit),
            () =>
            {
                if (BuyStockSlot(slot))
                    bought();
            }, picture: "1f69a");
    }

    internal static bool BuyStockSlot(StockSlotConfig slot)
    {
        // The player may have bought this place already.
        if (slot.index != StockUnlockCount || !InventoryHelper.Pay(slot.unlockItem!, slot.unlockCount, "AddStockSlot", "AddStockSlot"))
            return false;
        AddStockSlot();
        SocialNet.SendUserInfo();
        return true;
    }
}
