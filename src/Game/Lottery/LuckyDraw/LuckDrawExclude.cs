namespace Shopvane;

/// <summary>Something that was won and can't be won again.</summary>
public class LuckDrawExclude : SavedRecord
{
    public LuckDrawClassification classification = LuckDrawClassification.Common;
    public CommodityCategory category;
    public int commodityID;

    public string Key => $"{category}_{commodityID}";

    protected override void Exchange(SavedFields fields)
    {
        classification = (LuckDrawClassification)fields.Value("classification", (int)classification, (int)LuckDrawClassification.Common);
        category = (CommodityCategory)fields.Value("category", (int)category);
        commodityID = fields.Value("commodityID", commodityID);
    }
}
