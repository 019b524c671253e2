namespace Shopvane;

/// <summary>The kinds of shelf that a hundred customers look for, one after another.</summary>
public class MarketShelfSelectConf
{
    public int id;
    public string? arrShelfKind;
}
