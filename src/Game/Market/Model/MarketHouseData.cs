namespace Shopvane;

/// <summary>A residents' house near the market. Level 0 is not built.</summary>
public class MarketHouseData
{
    public int id;
    public int level;
    public long produceStartTime;
    public long produceEndTime;
    public int state;

    public MarketHouseData() { }

    public MarketHouseData(int id) => this.id = id;

    public MarketHouseConf? CurHouseConf => MarketConfManager.instance!.GetMarketHouseConf(level);

    /// <summary>The next level, or the top one.</summary>
    public MarketHouseConf? NextHouseConf
    {
        get
        {
            var top = MarketConfManager.instance!.GetMarketHouseMaxlevel();
            return MarketConfManager.instance.GetMarketHouseConf(level < top ? level + 1 : top);
        }
    }

    public void Reset()
    {
        level = state = 0;
        produceStartTime = produceEndTime = 0;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "level", level },
        { "produceStartTime", produceStartTime },
        { "produceEndTime", produceEndTime },
        { "state", state },
    };

    public static MarketHouseData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", 0),
        level = SavedValue.Read(saved, "level", 0),
        produceStartTime = SavedValue.Read(saved, "produceStartTime", 0L),
        produceEndTime = SavedValue.Read(saved, "produceEndTime", 0L),
        state = SavedValue.Read(saved, "state", 0),
    };
}
