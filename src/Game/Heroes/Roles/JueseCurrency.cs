namespace Shopvane;

/// <summary>A level of a companion: what reaching it costs, and what the companion likes to eat then.</summary>
public sealed class JueseCurrency
{
    /// <summary>The companion, as in <see cref="JueseEnum"/>.</summary>
    public int id;

    public string name = "";
    public int level;
    public float reduce;

    /// <summary>What the level is paid with: "coin", "key" or "RMB".</summary>
    public string costID = "";

    public int costValue;

    public string item1ID = "", item2ID = "", item3ID = "";

    /// <summary>How much each dish lifts the companion's mood.</summary>
    public int item1Value, item2Value, item3Value;

    /// <summary>The price of each dish in gems, for a player who has none.</summary>
    public int item1Cost, item2Cost, item3Cost;

    /// <summary>The keys of two texts: what the companion is good at, and what it says.</summary>
    public string desc1 = "", desc2 = "";

    public (string Item, int Mood, int Gems)[] Food => [(item1ID, item1Value, item1Cost), (item2ID, item2Value, item2Cost), (item3ID, item3Value, item3Cost)];
}
