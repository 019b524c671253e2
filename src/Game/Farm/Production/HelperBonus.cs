namespace Shopvane;

/// <summary>What companions and the family add to the farm's work, in thousandths. Neither helps yet.</summary>
public static class HelperBonus
{
    public static int FasterCrops => 0;

    public static int FasterAnimals => 0;

    /// <summary>How often a harvest is doubled.</summary>
    public static int DoubleCrops => 0;

    public static int DoubleAnimals => 0;
}
