namespace Shopvane;

/// <summary>The residents' houses at one of their levels.</summary>
public class MarketHouseConf
{
    public int ProduceTime;
    public int haoping;
    public int level;
    public string? name = "";
    public string? desc = "";
    public string? icon = "";
    public int population;
    public Currency.Item upGradeCost;
    public float iconScale = 1f;
    public int star;

    public int maxLevel => MarketConfManager.instance!.GetMarketHouseMaxlevel();

    public static MarketHouseConf Load(XMLNode node) => new()
    {
        ProduceTime = node.Int("ProduceTime"),
        haoping = node.Int("haoping"),
        level = node.Int("level"),
        name = node.Text("name"),
        desc = node.Text("desc"),
        icon = node.Text("icon"),
        population = node.Int("population"),
        upGradeCost = node.Read("upGradeCost", Currency.Item.LoadFirst),
        iconScale = node.RequiredFloat("iconScale"),
        star = node.Int("star"),
    };
}
