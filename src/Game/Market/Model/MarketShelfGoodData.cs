/*
 * Holds the stock, price, lock and licence of one kind of goods on one shelf. Records are looked
 * up by id and shelfId together, so the same goods can have one on several shelves.
 */
namespace Shopvane;

/// <summary>Goods that a shelf can offer, and how many of them lie there.</summary>
public class MarketShelfGoodData : SavedRecord
{
    public int id;
    public int shelfId;
    public bool authorize;
    public long restockEndTime;
    public int totalNum;
    public int remainNum;
    public bool isLock = true;
    public int sellingPrice;

    /// <summary>
    /// Both ids stay, as they identify the record. The lock returns to true, its starting value,
    /// not to false like the licence.
    /// </summary>
    public void Clear()
    {
        authorize = false;
        restockEndTime = 0;
        totalNum = remainNum = sellingPrice = 0;
        isLock = true;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        shelfId = fields.Value("shelfId", shelfId);
        authorize = fields.Value("authorize", authorize);
        restockEndTime = fields.Value("restockEndTime", restockEndTime);
        totalNum = fields.Value("totalNum", totalNum);
        remainNum = fields.Value("remainNum", remainNum);
        isLock = fields.Value("isLock", isLock, true);
        sellingPrice = fields.Value("sellingPrice", sellingPrice);
    }
}
