namespace Shopvane;

/// <summary>A car at one of its levels.</summary>
public class CarConf
{
    public int id;
    public string? image;
    public int level;
    public Currency.Item upgradeCurrency;
    public Currency.Item earn;
    public int maxParkTime;
    public Currency.Item? upgradeTicket;

    public static CarConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        image = node.Text("image"),
        level = node.Int("level"),
        upgradeCurrency = node.Read("upgradeCurrency", Currency.Item.LoadFirst),
        earn = node.Read("earn", Currency.Item.LoadFirst),
        maxParkTime = node.Int("maxParkTime"),
        upgradeTicket = string.IsNullOrEmpty(node.Text("upgradeTicket")) ? null : node.Read("upgradeTicket", Currency.Item.LoadFirst),
    };
}
