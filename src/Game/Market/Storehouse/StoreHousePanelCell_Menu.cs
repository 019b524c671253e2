namespace Shopvane;

/// <summary>The card of goods that can be ordered. A tap orders them, or buys their licence first.</summary>
public class StoreHousePanelCell_Menu : MarketGoodItem
{
    /// <summary>Marks the goods that the player came for.</summary>
    public SceneObject? SelectGuidEffect;

    /// <summary>How many goods an order brings.</summary>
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
        else if (!cur_conf.HasShelf)
            MarketShelf.QuietNotice("ZShelfLevelMaxTips_2");
        else if (!MaySell)
            BuyLicence();
        else
            StoreHouseManager.Order(cur_conf, Order);
    }

    /// <summary>Asks how many of the goods in the storehouse to throw away.</summary>
    [Callable]
    public void OnClickDelete() => StoreHousePanel.instance!.CountSelector.ShowCountSelector(cur_conf);

    /// <summary>Orders the goods. The button then ignores clicks for a moment, so that a double click orders only once.</summary>
    private void Order()
    {
        Get<Button>()?.Renew();
        BouncyArrow.DetachArrow(Owner);
        StoreHouseManager.RaiseStockGoods(cur_conf);
        StoreHouseStockPanel.instance?.OnClose();
    }
}
