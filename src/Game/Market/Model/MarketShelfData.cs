namespace Shopvane;

/// <summary>The saved state of a shelf.</summary>
public class MarketShelfData : SavedRecord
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

    /// <summary>The goods that the player picked for this shelf although others would earn more; 0 for none.</summary>
    public int chosenGoods;

    /// <summary>What the shelf sold before it got just a few goods that nobody chose: -1 for nothing; 0 when it doesn't have such goods.</summary>
    public int usualGoods;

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
        chosenGoods = usualGoods = 0;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        kind = fields.Value("kind", kind, 1);
        level = (MarketShelfLevel)fields.Value("level", (int)level);
        state = (MarketShelfState)fields.Value("state", (int)state);
        hotSellEndTime = fields.Value("hotSellEndTime", hotSellEndTime);
        restockEndTime = fields.Value("restockEndTime", restockEndTime);
        upgradeEndTime = fields.Value("upgradeEndTime", upgradeEndTime);
        cur_goodId = fields.Value("cur_goodId", cur_goodId);
        chosenGoods = fields.Value("chosenGoods", chosenGoods);
        usualGoods = fields.Value("usualGoods", usualGoods);
        // Goods are laid on a shelf at once, so that it can't be in one of these states when the game begins.
        if (fields.IsReading && state is MarketShelfState.Restock or MarketShelfState.RestockEnd)
            (state, restockEndTime) = (MarketShelfState.NONE, 0);
    }
}
