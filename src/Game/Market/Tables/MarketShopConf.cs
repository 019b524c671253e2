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

    public static MarketShopConf Load(XMLNode node) => new()
    {
        name = node.Text("name"),
        icon = node.Text("icon"),
        category = node.Int("category"),
        desc = node.Text("desc"),
        level = node.Int("level"),
        star = node.Int("star"),
        outputTime = node.Int("outputTime"),
        currency = node.Int("currency"),
        yanJiuDian = node.Int("yanJiuDian"),
        yanJiuDianCount = node.Int("yanJiuDianCount"),
        probability = node.Int("probability"),
        upgradeConsume = node.Read("upgradeConsume", Currency.Item.LoadFirst),
        iconScale = node.RequiredFloat("iconScale"),
    };
}
