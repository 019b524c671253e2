namespace Shopvane;

/// <summary>Residential houses at one of their levels.</summary>
public class MarketHouseConf : MarketBuildingConf
{
    public int ProduceTime;

    /// <summary>The praise that a house earns each time.</summary>
    public int haoping;

    public int population;
    public Currency.Item upGradeCost;

    public override int maxLevel => MarketConfManager.instance!.GetMarketHouseMaxlevel();

    public override Currency.Item Price => upGradeCost;

    public override int Period => ProduceTime;
}
