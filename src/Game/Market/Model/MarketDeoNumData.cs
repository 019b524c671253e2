namespace Shopvane;

/// <summary>How many of a decoration lie in store.</summary>
public class MarketDeoNumData
{
    public int id;
    public int curNum;

    public MarketDeoNumData() { }

    public MarketDeoNumData(int id, int curNum)
    {
        this.id = id;
        this.curNum = curNum;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "curNum", curNum },
    };

    public static MarketDeoNumData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", 1001),
        curNum = SavedValue.Read(saved, "curNum", 0),
    };
}
