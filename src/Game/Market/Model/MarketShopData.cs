namespace Shopvane;

/// <summary>A shop of the street. Level 0 is not built, state 1 produces.</summary>
public class MarketShopData
{
    public int id;
    public int category;
    public int curLevel;
    public long outputEndTime;
    public long outputStartTime;
    public int state;

    public MarketShopData() { }

    public MarketShopData(int id, int category)
    {
        this.id = id;
        this.category = category;
    }

    public MarketShopConf? CurShopConf => MarketConfManager.instance!.GetMarketShopConf((ShopCategory)category, curLevel);

    /// <summary>The next level, or the top one.</summary>
    public MarketShopConf? NextShopConf
    {
        get
        {
            var top = MarketConfManager.instance!.GetMarketShopMaxlevel((ShopCategory)category);
            return MarketConfManager.instance.GetMarketShopConf((ShopCategory)category, curLevel < top ? curLevel + 1 : top);
        }
    }

    public void Reset()
    {
        curLevel = state = 0;
        outputEndTime = outputStartTime = 0;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "category", category },
        { "curLevel", curLevel },
        { "outputEndTime", outputEndTime },
        { "outputStartTime", outputStartTime },
        { "state", state },
    };

    public static MarketShopData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", 0),
        category = SavedValue.Read(saved, "category", 0),
        curLevel = SavedValue.Read(saved, "curLevel", 0),
        outputEndTime = SavedValue.Read(saved, "outputEndTime", 0L),
        outputStartTime = SavedValue.Read(saved, "outputStartTime", 0L),
        state = SavedValue.Read(saved, "state", 0),
    };
}
