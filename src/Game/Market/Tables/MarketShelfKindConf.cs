namespace Shopvane;

/// <summary>How much customers of a market level like a kind of shelf.</summary>
public class MarketShelfKindConf
{
    public int kind;
    public int marketLevel;
    public int categoryRate;

    public static MarketShelfKindConf Load(XMLNode node) => new()
    {
        kind = node.Int("kind"),
        marketLevel = node.Int("marketLevel"),
        categoryRate = node.Int("categoryRate"),
    };
}
