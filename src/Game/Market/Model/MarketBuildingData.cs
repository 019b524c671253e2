namespace Shopvane;

/// <summary>The saved state of a building of the street. Level 0 means that it isn't built, and state 1 that it produces.</summary>
public abstract class MarketBuildingData : SavedRecord
{
    public int id;
    public int state;

    public abstract int Level { get; set; }

    /// <summary>Whether the building earns something.</summary>
    public bool IsOpen => Level > 0 && state == 1;

    /// <summary>When the building began to earn what is collected next.</summary>
    public abstract long EarningSince { get; set; }

    public abstract MarketBuildingConf? Now { get; }

    /// <summary>The next level, or the top one.</summary>
    public abstract MarketBuildingConf? Next { get; }

    /// <summary>The progress towards the next star, from 0 to 1.</summary>
    public abstract float Progress { get; }
}
