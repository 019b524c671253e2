namespace Shopvane;

/// <summary>A row of the hall's places for one kind of decoration.</summary>
public class MarketContainerConf
{
    public int marketLevel;
    public int kind;
    public int line;
    public string? ContainerId;

    public int[] Places => Array.ConvertAll((ContainerId ?? "").Split(','), XMLNode.ToInt);
}
