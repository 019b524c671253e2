namespace Shopvane;

/// <summary>A goods in the storehouse: a tap orders it, or buys its licence first.</summary>
public class StoreHousePanelCell_Menu : MarketGoodItem
{
    /// <summary>Shows the goods that the player came for.</summary>
    public SceneObject? SelectGuidEffect;

    /// <summary>How much an order brings.</summary>
    public Label? orderCount;

    public void SetUp(MarketGoodConf conf)
    {
        orderCount.Write("+" + StoreHouseManager.StockCount);
        SelectGuidEffect.Show(false);
        isShowStorage = false;
        SetUp(conf, null);
    }

    [Callable]
    public override void OnClick()
    {
        if (Lessons.IsOnRails() && IsFreeInTutorial && !isAuthorize)
            GiveLicenceOfTutorial();
        else if (isLock)
            MarketShelf.QuietNotice("GoodsUnLockedLevelNeed", PraiseMarks.Missing(cur_conf.unlockPrise));
        else if (!MaySell)
            BuyLicence();
        else
            StoreHouseManager.Order(cur_conf, isPriced: true, Order);
    }

    /// <summary>Asks how many of those in the storehouse are thrown away.</summary>
    [Callable]
    public void OnClickDelete() => StoreHousePanel.instance!.CountSelector.ShowCountSelector(
        count => StoreHouseManager.removeFromStorage(cur_conf, count), StoreHouseManager.HaveStorageCount(cur_conf), cur_conf.NameForCureentLanguage());

    /// <summary>A double click orders once.</summary>
    private void Order()
    {
        Get<Button>()?.Renew();
        StoreHouseManager.RaiseStockGoods(cur_conf);
        StoreHouseStockPanel.instance?.OnClose();
    }
}
