namespace Shopvane;

/// <summary>How much customers like a kind of shelf, in a market of this level.</summary>
public class MarketShelfKindConf
{
    public int kind;
    public int marketLevel;
    public int categoryRate;
}
