namespace Shopvane;

/// <summary>A shelf of the player's market.</summary>
public class MarketShelfData
{
    public int id;
    public int kind;
    public MarketShelfLevel level;
    public MarketShelfState state;
    public long hotSellEndTime;
    public long restockEndTime;
    public long upgradeEndTime;

    /// <summary>The goods that lie on it; -1 for none.</summary>
    public int cur_goodId = -1;

    public MarketShelfData() { }

    public MarketShelfData(int id, int kind)
    {
        this.id = id;
        this.kind = kind;
        level = MarketShelfLevel.LEVEL1;
    }

    public void Reset()
    {
        level = MarketShelfLevel.LEVEL1;
        state = MarketShelfState.NONE;
        hotSellEndTime = restockEndTime = upgradeEndTime = 0;
        cur_goodId = -1;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "kind", kind },
        { "level", (int)level },
        { "state", (int)state },
        { "hotSellEndTime", hotSellEndTime },
        { "restockEndTime", restockEndTime },
        { "upgradeEndTime", upgradeEndTime },
        { "cur_goodId", cur_goodId },
    };

    public static MarketShelfData Load(OrderedMap saved)
    {
        var data = new MarketShelfData
        {
            id = SavedValue.Read(saved, "id", 0),
            kind = SavedValue.Read(saved, "kind", 1),
            level = (MarketShelfLevel)SavedValue.Read(saved, "level", 0),
            state = (MarketShelfState)SavedValue.Read(saved, "state", 0),
            hotSellEndTime = SavedValue.Read(saved, "hotSellEndTime", 0L),
            restockEndTime = SavedValue.Read(saved, "restockEndTime", 0L),
            upgradeEndTime = SavedValue.Read(saved, "upgradeEndTime", 0L),
            cur_goodId = SavedValue.Read(saved, "cur_goodId", 0),
        };
        // Restocking takes no time, so nothing was under way.
        if (data.state is MarketShelfState.Restock or MarketShelfState.RestockEnd)
        {
            data.state = MarketShelfState.NONE;
            data.restockEndTime = 0;
        }
        return data;
    }
}
