namespace Shopvane;

/// <summary>A shop of the street at one of its levels.</summary>
public class MarketShopConf : MarketBuildingConf
{
    public int category;
    public int outputTime;
    public int currency;

    /// <summary>The kind of research points that the shop may find, how many of them, and the chance in percent.</summary>
    public int yanJiuDian, yanJiuDianCount, probability;

    public Currency.Item upgradeConsume;

    public override int maxLevel => MarketConfManager.instance!.GetMarketShopMaxlevel((ShopCategory)category);

    public override Currency.Item Price => upgradeConsume;

    public override int Period => outputTime;
}
