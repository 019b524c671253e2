namespace Shopvane;

/// <summary>How many customers come while the shelves hold up to this number of goods.</summary>
public class MarketNpcConf
{
    public int id;
    public int goodsNum;
    public int normalNum;
    public int burstNum;
}
