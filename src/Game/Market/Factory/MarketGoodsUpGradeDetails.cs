namespace Shopvane;

/// <summary>Shows goods before and after an upgrade, with the price of the upgrade.</summary>
public class MarketGoodsUpGradeDetails : Component
{
    public GoodsUpgradeInfo CurrentInfo, NextInfo;
    public Label lblName, lblCost, lblTime;
    public Sprite iconCost;

    private MarketGoodConf goodsConf;
    private Action? upgradeCallback;

    public void SetUp(MarketGoodConf conf, Action callback)
    {
        (goodsConf, upgradeCallback) = (conf, callback);
        CurrentInfo.Show(conf, conf.level);
        NextInfo.Show(conf, conf.level + 1);
        lblName.Text = conf.NameForCureentLanguage();
        lblTime.Text = MarketTools.ShortTime(conf.upgradeTime);
        PriceTag.Show(iconCost, lblCost, conf.upgradeCost.key, conf.upgradeCost.amount);
    }

    [Callable]
    public void OnUpGrade()
    {
        var cost = goodsConf.upgradeCost;
        if (upgradeCallback is null || !InventoryHelper.Pay(cost.key, cost.amount, "GoodsUpGrade"))
            return;
        upgradeCallback();
        // The window takes a moment to close, and a second tap must not pay again.
        upgradeCallback = null;
        OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
