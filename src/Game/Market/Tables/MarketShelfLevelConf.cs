namespace Shopvane;

/// <summary>A shelf at one of its levels.</summary>
public class MarketShelfLevelConf
{
    public int id;
    public int kind;
    public string? name;
    public int level;
    public string? levelIcon;
    public int needTime;

    /// <summary>How many goods the shelf holds.</summary>
    public int restockNum;

    /// <summary>The smallest size of the market in which the shelf can have this level.</summary>
    public int marketLevel;

    public int hotsellTime;
    public int upgradeTime;
    public int upgradeCost;
    public int upgradeSpeedCost;
    public int restockSpeedCost;

    /// <summary>The price of the upgrade to the next level, such as "coin|150".</summary>
    public string? upgradeCostItem;

    public List<goodsData> goodData = [];

    public static MarketShelfLevelConf Load(XMLNode node)
    {
        var row = new MarketShelfLevelConf
        {
            id = node.Int("id"),
            kind = node.Int("kind"),
            name = node.Text("name"),
            level = node.Int("level"),
            levelIcon = node.Text("levelIcon"),
            needTime = node.Int("needTime"),
            restockNum = node.Int("restockNum"),
            marketLevel = node.Int("marketLevel"),
            hotsellTime = node.Int("hotsellTime"),
            upgradeTime = node.Int("upgradeTime"),
            upgradeCost = node.Int("upgradeCost"),
            upgradeSpeedCost = node.Int("upgradeSpeedCost"),
            restockSpeedCost = node.Int("restockSpeedCost"),
            upgradeCostItem = node.Text("upgradeCostItem"),
        };
        foreach (var entry in node.Texts("goods", '|'))
        {
            var pair = entry.Split(',');
            if (pair.Length >= 2 && int.TryParse(pair[0], out var goods) && int.TryParse(pair[1], out var count))
                row.goodData.Add(new goodsData(goods, count));
            else
                Log.Error($"{node.Place}: shelf {row.id} has goods that cannot be read: \"{entry}\"");
        }
        return row;
    }
}
