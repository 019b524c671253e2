namespace Shopvane;

/// <summary>How much customers of a market level like a kind of shelf.</summary>
public class MarketShelfKindConf
{
    public int kind;
    public int marketLevel;
    public int categoryRate;
}
