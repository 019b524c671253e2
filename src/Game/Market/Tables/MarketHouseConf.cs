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
}
