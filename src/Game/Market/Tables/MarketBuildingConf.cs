namespace Shopvane;

/// <summary>A building of the street at one of its levels.</summary>
public abstract class MarketBuildingConf
{
    public string? name;
    public string? desc;
    public string? icon;
    public int level;

    /// <summary>0 until it is opened; then the building looks better with each.</summary>
    public int star;

    public float iconScale = 1f;

    /// <summary>The highest level of its kind.</summary>
    public abstract int maxLevel { get; }

    /// <summary>The price of the next level.</summary>
    public abstract Currency.Item Price { get; }

    /// <summary>How long it takes to earn something.</summary>
    public abstract int Period { get; }
}
