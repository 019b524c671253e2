namespace Shopvane;

/// <summary>A kind of research points.</summary>
public class MarketYanJiuDianConf
{
    public string? id;
    public int category;

    public static MarketYanJiuDianConf Load(XMLNode node) => new()
    {
        id = node.Text("id"),
        category = node.Int("category"),
    };
}
