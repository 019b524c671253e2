namespace Shopvane;

/// <summary>An extra reward that the market may give, drawn by weight.</summary>
[Authored]
public sealed class ExtraReward
{
    /// <summary>"coin", "market_prise" or "market_energy".</summary>
    public string itemKey = "";

    public int itemValue;

    /// <summary>Its weight among the others.</summary>
    public int categoryRate;
}
