namespace Shopvane;

public enum MoneyTreeStage
{
    Seed = 0,
    Growing = 1,
    Mature = 2,
}

/// <summary>What is known of a money tree, the player's own or a friend's.</summary>
public class MoneyTreeState
{
    public MoneyTreeStage stage;

    /// <summary>Until it can be picked.</summary>
    public double growingSeconds;

    /// <summary>Coins of this harvest, with and without what the guards add.</summary>
    public int product, baseProduct;

    /// <summary>Coins that raiders took, and that those who were caught paid.</summary>
    public int stealProduct, stealFailProduct;

    public int kelvLevel;
    public int stealCount, defenceCount;
}
