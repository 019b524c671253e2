namespace Shopvane;

/// <summary>A line of places for decorations of a kind.</summary>
public class MarketContainerConf
{
    public int marketLevel;
    public int kind;
    public int line;
    public string? ContainerId;

    public int[] Places => Array.ConvertAll((ContainerId ?? "").Split(','), XMLNode.ToInt);
}
