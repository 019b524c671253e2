namespace Shopvane;

/// <summary>The kinds of shelf that a hundred customers look for, one after another.</summary>
public class MarketShelfSelectConf
{
    public int id;
    public string? arrShelfKind;

    public static MarketShelfSelectConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        arrShelfKind = node.Text("arrShelfKind"),
    };
}
