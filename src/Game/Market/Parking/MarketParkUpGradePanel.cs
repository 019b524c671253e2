namespace Shopvane;

/// <summary>The window of one of the player's bays: what it brings now and at the next level.</summary>
public class MarketParkUpGradePanel : Component
{
    private Park parkData;

    public Label lblCost;
    public Sprite iconCost;
    public SceneObject btnUpGrade, btnMaxLevel;

    /// <summary>The current and the next level. layoutJiantou is the arrow between them.</summary>
    public ParkUpGradeMsg CurMsg, NextMsg;

    public SceneObject layoutJiantou;

    public void SetUp(Park park)
    {
        parkData = park;
        updateMsg();
    }

    [Callable]
    public void OnConfirm()
    {
        var price = parkData.parkConf!.upgradeCurrency;
        if (parkData.level >= MarketConst.ParkMaxLevel)
        {
            MarketTools.Notice("ParkLevelMaxLevel");
            return;
        }
        if (!InventoryHelper.Pay(price.key, price.amount, "UpGradePark"))
            return;
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Upgrade, price.amount, 1, price.key);
        ParkSystemServerManager.UpGradeParklot(parkData);
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        MarketTools.Notice("ParkLevelUpSuccess");
        updateMsg();
        MarketTools.TweenIn(CurMsg.Owner, Vector3.One, 0.3f);
    }

    private void updateMsg()
    {
        var isTop = parkData.level >= MarketConst.ParkMaxLevel;
        var now = parkData.parkConf!;
        CurMsg.Show(now);
        btnUpGrade.Active = NextMsg.Owner.Active = layoutJiantou.Active = !isTop;
        btnMaxLevel.Active = isTop;
        if (isTop)
            return;
        NextMsg.Show(MarketConfManager.instance!.GetParkConf(now.id, now.level + 1)!);
        PriceTag.Show(iconCost, lblCost, now.upgradeCurrency.key, now.upgradeCurrency.amount);
    }
}
