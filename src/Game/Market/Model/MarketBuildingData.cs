namespace Shopvane;

/// <summary>A building of the street as the player has it. Level 0 is not built, state 1 produces.</summary>
public abstract class MarketBuildingData : SavedRecord
{
    public int id;
    public int state;

    public abstract int Level { get; set; }

    /// <summary>When it began to earn what is to be collected next.</summary>
    public abstract long EarningSince { get; set; }

    public abstract MarketBuildingConf? Now { get; }

    /// <summary>The next level, or the top one.</summary>
    public abstract MarketBuildingConf? Next { get; }

    /// <summary>How far it has come within its star, from 0 to 1.</summary>
    public abstract float Progress { get; }
}
