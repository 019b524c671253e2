namespace Shopvane;

/// <summary>Stars whose visits are planned together.</summary>
public class MarketStarNpcTaskConfig
{
    public int index;
    public List<int> npcIdList = [];

    public static MarketStarNpcTaskConfig Load(XMLNode node) => new()
    {
        index = node.Int("index"),
        npcIdList = [.. node.Ints("npcIds", ',')],
    };
}
