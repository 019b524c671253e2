namespace Shopvane;

/// <summary>A prize of the lucky draw.</summary>
public class LuckDrawCategoryConf
{
    [Column("Classification")] public LuckDrawClassification classification;
    public CommodityCategory category;
    public int commodityID;
    public string? name;
    public string? desc;
    public int amount;
    public int weight;
}
