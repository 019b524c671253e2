namespace Shopvane;

/// <summary>The kinds of shelf that a hundred customers look for, in their order.</summary>
public class MarketShelfSelectConf
{
    public int id;
    public string? arrShelfKind;
}
