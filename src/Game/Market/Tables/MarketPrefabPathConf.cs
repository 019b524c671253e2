namespace Shopvane;

/// <summary>The template of a market level.</summary>
public class MarketPrefabPathConf
{
    public int id;
    public string? path;
    public int level;

    public static MarketPrefabPathConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        path = node.Text("path"),
        level = node.Int("level"),
    };
}
