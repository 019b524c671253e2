namespace Shopvane;

/// <summary>A bay of the car park at one of its levels.</summary>
public class ParkConf
{
    public int id;
    public int level;
    public int upgradeMarketLevel;
    public Currency.Item upgradeCurrency;
    public float earnRate;
    public float earnAdd;
}
