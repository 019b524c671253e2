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

    private int? firstAmount;

    /// <summary>Adjusts the amount of coins to how far the player has come.</summary>
    public void Grow()
    {
        if (category == CommodityCategory.Inventory && name is not null)
            amount = DailyCoins.RoundGrown(name, firstAmount ??= amount);
    }
}
