namespace Shopvane;

/// <summary>A car park at one of its levels.</summary>
public class ParkConf
{
    public int id;
    public int level;
    public int upgradeMarketLevel;
    public Currency.Item upgradeCurrency;
    public float earnRate;
    public float earnAdd;

    public static ParkConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        level = node.Int("level"),
        upgradeMarketLevel = node.Int("upgradeMarketLevel"),
        upgradeCurrency = node.Read("upgradeCurrency", Currency.Item.LoadFirst),
        earnRate = node.RequiredFloat("earnRate"),
        earnAdd = node.RequiredFloat("earnAdd"),
    };
}
