namespace Shopvane;

/// <summary>Stars whose visits are planned together.</summary>
public class MarketStarNpcTaskConfig
{
    public int index;
    [Column("npcIds")] public List<int> npcIdList = [];
}
