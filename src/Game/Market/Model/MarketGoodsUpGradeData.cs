namespace Shopvane;

/// <summary>The level of one kind of goods, and its upgrade at the factory. The state is 1 while an upgrade runs.</summary>
public class MarketGoodsUpGradeData : SavedRecord
{
    public int id;
    public int level = 1;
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
        // Levels were once kept in the preferences only.
        level = fields.Value("level", level, Prefs.GetInt("market_goods_level" + id, 1));
        upGradeState = fields.Value("upGradeState", upGradeState);
        upGradeEndTime = fields.Value("upGradeEndTime", upGradeEndTime);
    }
}
