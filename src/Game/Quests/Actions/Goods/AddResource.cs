namespace Shopvane;

/// <summary>Gives goods, energy or items.</summary>
public class AddResource(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        var amount = GetInt(Data.param3);
        if (Data.param1 == "StorageGoods")
        {
            if (MarketConfManager.instance?.GetGoodDataById(GetInt(Data.param2)) is { } goods)
                StoreHouseManager.Give(goods, amount);
        }
        else if (Data.param2 == "energy")
            SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
        else
            InventoryHelper.AddItem(Data.param1 ?? "", Data.param2 ?? "", amount, "AddResource");
    }
}
