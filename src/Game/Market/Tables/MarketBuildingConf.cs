namespace Shopvane;

/// <summary>A building of the street at one of its levels.</summary>
public abstract class MarketBuildingConf
{
    public string? name;
    public string? desc;
    public string? icon;
    public int level;

    /// <summary>The number of stars: 0 until the building is open. The more there are, the better it looks.</summary>
    public int star;

    public float iconScale = 1f;

    /// <summary>The highest level of its kind.</summary>
    public abstract int maxLevel { get; }

    /// <summary>The price of the next level.</summary>
    public abstract Currency.Item Price { get; }

    /// <summary>How many seconds it takes to earn something.</summary>
    public abstract int Period { get; }
}
