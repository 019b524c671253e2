namespace Shopvane;

/// <summary>The upgrade of a goods: 1 while it runs.</summary>
public class MarketGoodsUpGradeData : SavedRecord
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

    public bool IsRunning => upGradeState == 1 && upGradeEndTime > 0;

    public bool IsDone => IsRunning && upGradeEndTime <= WQTime.CurrentUnix();

    public void Resert()
    {
        upGradeState = 0;
        upGradeEndTime = 0;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id, 1000);
        upGradeState = fields.Value("upGradeState", upGradeState);
        upGradeEndTime = fields.Value("upGradeEndTime", upGradeEndTime);
    }
}
