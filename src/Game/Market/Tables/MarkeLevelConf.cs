namespace Shopvane;

/// <summary>A size of the market.</summary>
public class MarkeLevelConf
{
    public int id;
    public int level;
    public int priseLevel;
    public int prise;
    public Currency.Item upgradeItems;
    public int iceShelf;
    public string? areaValue;
    public int drankShelf;
    public int snacksShelf;
    public int dailyShelf;
    public int fruitsShelf;
    public string? icon;
    public string? name;
    public int burstAddNpcNum;

    public static MarkeLevelConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        level = node.Int("level"),
        priseLevel = node.Int("priseLevel"),
        prise = node.Int("prise"),
        upgradeItems = node.Read("upgradeItems", Currency.Item.LoadFirst),
        iceShelf = node.Int("iceShelf"),
        areaValue = node.Text("areaValue"),
        drankShelf = node.Int("drankShelf"),
        snacksShelf = node.Int("snacksShelf"),
        dailyShelf = node.Int("dailyShelf"),
        fruitsShelf = node.Int("fruitsShelf"),
        icon = node.Text("icon"),
        name = node.Text("name"),
        burstAddNpcNum = node.Int("burstAddNpcNum"),
    };
}
