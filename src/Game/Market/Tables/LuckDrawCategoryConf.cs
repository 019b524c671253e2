namespace Shopvane;

/// <summary>A prize of the lucky draw.</summary>
public class LuckDrawCategoryConf
{
    public LuckDrawClassification classification;
    public CommodityCategory category;
    public int commodityID;
    public string? name;
    public string? desc;
    public int amount;
    public int weight;

    public static LuckDrawCategoryConf Load(XMLNode node) => new()
    {
        classification = node.Enum<LuckDrawClassification>("Classification"),
        category = node.Enum<CommodityCategory>("category"),
        commodityID = node.Int("commodityID"),
        name = node.Text("name"),
        desc = node.Text("desc"),
        amount = node.Int("amount"),
        weight = node.Int("weight"),
    };
}
