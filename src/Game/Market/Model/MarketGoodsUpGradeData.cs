namespace Shopvane;

/// <summary>The upgrade of a goods: 1 while it runs.</summary>
public class MarketGoodsUpGradeData
{
    public int id;
    public int upGradeState;
    public long upGradeEndTime;

    public MarketGoodsUpGradeData() { }

    public MarketGoodsUpGradeData(int id, int upGradeState, long upGradeEndTime)
    {
        this.id = id;
        this.upGradeState = upGradeState;
        this.upGradeEndTime = upGradeEndTime;
    }

    public void Resert()
    {
        upGradeState = 0;
        upGradeEndTime = 0;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "upGradeState", upGradeState },
        { "upGradeEndTime", upGradeEndTime },
    };

    public static MarketGoodsUpGradeData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", 1000),
        upGradeState = SavedValue.Read(saved, "upGradeState", 0),
        upGradeEndTime = SavedValue.Read(saved, "upGradeEndTime", 0L),
    };
}
