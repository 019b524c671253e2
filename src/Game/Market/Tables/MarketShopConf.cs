namespace Shopvane;

/// <summary>A shop of the street at one of its levels.</summary>
public class MarketShopConf
{
    public string? name;
    public string? icon;
    public int category;
    public string? desc;
    public int level;
    public int star;
    public int outputTime;
    public int currency;
    public int yanJiuDian;
    public int yanJiuDianCount;
    public int probability;
    public Currency.Item upgradeConsume;
    public float iconScale;

    public int maxLevel => MarketConfManager.instance!.GetMarketShopMaxlevel((ShopCategory)category);
}
