namespace Shopvane;

/// <summary>A size of the market.</summary>
public class MarkeLevelConf
{
    public int id;
    public int level;
    public int priseLevel;
    public int prise;
    public Currency.Item upgradeItems;
    public int iceShelf;
    public string? areaValue;

    /// <summary>Text key of what can first be seen in this hall.</summary>
    public string? novelty;
    public int drankShelf;
    public int snacksShelf;
    public int dailyShelf;
    public int fruitsShelf;
    public string? icon;
    public string? name;
    public int burstAddNpcNum;

    /// <summary>How many shelves of a kind the hall has.</summary>
    public int ShelvesOf(MarketShelfType kind) => kind switch
    {
        MarketShelfType.Drink => drankShelf,
        MarketShelfType.Freezer => iceShelf,
        MarketShelfType.SackFood => snacksShelf,
        MarketShelfType.DailyUse => dailyShelf,
        _ => fruitsShelf,
    };
}
