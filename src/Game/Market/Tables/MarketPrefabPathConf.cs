namespace Shopvane;

/// <summary>The template of a market level.</summary>
public class MarketPrefabPathConf
{
    public int id;
    public string? path;
    public int level;
}
