namespace Shopvane;

/// <summary>Something that the market may give on top, drawn by weight.</summary>
[Authored]
public sealed class ExtraReward
{
    /// <summary>"coin", "market_prise" or "market_energy".</summary>
    public string itemKey = "";

    public int itemValue;

    /// <summary>Its weight among the others.</summary>
    public int categoryRate;
}
