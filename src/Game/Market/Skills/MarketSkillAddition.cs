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
    public List<Currency.Item> costItem = [];

    public static MarketSkillAddition Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        level = node.Int("level"),
        rate = node.Int("rate"),
        type = node.Int("type"),
        desc = node.Text("desc"),
        value = node.Text("value") ?? "",
        costItem = node.Read("costItem", Currency.Item.LoadList),
    };
}
