namespace Shopvane;

/// <summary>How often a class of prizes is drawn.</summary>
public class LuckDrawClassificationConf
{
    public LuckDrawClassification classification;
    public int probability;

    public static LuckDrawClassificationConf Load(XMLNode node) => new()
    {
        classification = node.Enum<LuckDrawClassification>("Classification"),
        probability = node.Int("probability"),
    };
}
