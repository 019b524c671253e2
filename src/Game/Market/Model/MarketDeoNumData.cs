namespace Shopvane;

/// <summary>How many pieces of a decoration are in storage.</summary>
public class MarketDeoNumData : SavedRecord
{
    public int id;
    public int curNum;

    public MarketDeoNumData() { }

    public MarketDeoNumData(int id, int curNum)
    {
        this.id = id;
        this.curNum = curNum;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id, 1001);
        curNum = fields.Value("curNum", curNum);
    }
}
