namespace Shopvane;

/// <summary>The price over a closed bay that the player can open now. It disappears when something else is tapped.</summary>
public class MarketParkUnlockPanel : Component
{
    private Park parkData;

    public Label lblCost;
    public Sprite iconCost;

    private Currency.Item Price => parkData.parkConf!.upgradeCurrency;

    public void SetUp(Park park)
    {
        parkData = park;
        PriceTag.Show(iconCost, lblCost, Price.key, Price.amount);
        MarketNotifications.ClickNewOperation += Close;
        MarketTools.PopUp(Owner);
    }

    public override void OnDestroy() => MarketNotifications.ClickNewOperation -= Close;

    [Callable]
    public void OnUnlock()
    {
        if (parkData.isUnlock || !InventoryHelper.Pay(Price.key, Price.amount, "UnlockPark"))
            return;
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Unlock, Price.amount, 1, Price.key);
        ParkSystemServerManager.UnlockParklot(parkData);
        WQSoundManager.Instance?.PlaySoundEvent("sndMarketHaveNewBuilding");
        MarketTools.Notice("VParkUnlockTip_3");
        Close();
    }

    private void Close() => Destroy(Owner);
}
