namespace Shopvane;

/// <summary>Offers one more place in the garage.</summary>
public class MarketCarportExpandPanel : Component
{
    private CarportExpand carportExpand;

    public Label lblCurCapacity, lblNextCapacity, lblCost;
    public Sprite spCostIcon;

    public void SetUp(CarportExpand data)
    {
        carportExpand = data;
        lblCurCapacity.Text = $"{data.curCapacity}";
        lblNextCapacity.Text = $"{data.curCapacity + 1}";
        PriceTag.Show(spCostIcon, lblCost, data.cost.key, data.cost.amount);
    }

    [Callable]
    public void OnExpand()
    {
        var uid = ParkSystemManager.SelfUid;
        if (ParkSystemServerManager.Instance!.GetCarCountLimit(uid) != carportExpand.curCapacity
            || !InventoryHelper.Pay(carportExpand.cost.key, carportExpand.cost.amount, "CarportExpand"))
            return;
        ParkSystemServerManager.Instance.AddCarCountLimit(uid);
        WQSoundManager.Instance?.PlaySoundEvent("sndMarketHaveNewBuilding");
        WQUIManager.CloseDialog(Owner);
        MarketCarsPanel.Instance.Alive()?.UpdateCapacityMsg();
    }
}
