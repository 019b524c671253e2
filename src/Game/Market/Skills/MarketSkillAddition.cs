namespace Shopvane;

/// <summary>What a skill does at one of its levels, and what the next one costs.</summary>
public class MarketSkillAddition
{
    public int id;
    public int level;
    public int rate;
    public int type;
    public string? desc;
    public string value = "";
    [Column(Separator = '|')] public List<Currency.Item> costItem = [];
}
