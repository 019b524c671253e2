namespace Shopvane;

/// <summary>How often a class of prizes is drawn.</summary>
public class LuckDrawClassificationConf
{
    [Column("Classification")] public LuckDrawClassification classification;
    public int probability;
}
