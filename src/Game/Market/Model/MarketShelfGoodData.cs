namespace Shopvane;

/// <summary>One goods that a shelf offers, and how many of it lie there.</summary>
public class MarketShelfGoodData
{
    public int id;
    public int shelfId;
    public bool authorize;
    public long restockEndTime;
    public int totalNum;
    public int remainNum;
    public bool isLock = true;
    public int sellingPrice;

    public void Clear()
    {
        authorize = false;
        restockEndTime = 0;
        totalNum = remainNum = sellingPrice = 0;
        isLock = true;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "shelfId", shelfId },
        { "authorize", authorize },
        { "restockEndTime", restockEndTime },
        { "totalNum", totalNum },
        { "remainNum", remainNum },
        { "isLock", isLock },
        { "sellingPrice", sellingPrice },
    };

    public static MarketShelfGoodData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", 0),
        shelfId = SavedValue.Read(saved, "shelfId", 0),
        authorize = SavedValue.Read(saved, "authorize", false),
        restockEndTime = SavedValue.Read(saved, "restockEndTime", 0L),
        totalNum = SavedValue.Read(saved, "totalNum", 0),
        remainNum = SavedValue.Read(saved, "remainNum", 0),
        isLock = SavedValue.Read(saved, "isLock", true),
        sellingPrice = SavedValue.Read(saved, "sellingPrice", 0),
    };
}
