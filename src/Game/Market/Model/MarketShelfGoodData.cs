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

    public BlobSaveDictionary Save()
    {
        var saved = new BlobSaveDictionary();
        saved.Add("id", id);
        saved.Add("shelfId", shelfId);
        saved.Add("authorize", authorize);
        saved.Add("restockEndTime", restockEndTime);
        saved.Add("totalNum", totalNum);
        saved.Add("remainNum", remainNum);
        saved.Add("isLock", isLock);
        saved.Add("sellingPrice", sellingPrice);
        return saved;
    }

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
