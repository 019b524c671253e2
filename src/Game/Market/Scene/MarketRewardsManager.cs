namespace Shopvane;

/// <summary>Hands out what the player has earned besides sales.</summary>
public static class MarketRewardsManager
{
    /// <param name="from">It leaps out there, and flies to its counter.</param>
    public static void ShowRewards(string item, int amount, SceneObject from)
    {
        if (amount < 1)
            return;
        MarketDoober.Burst(from.Position, item, amount);
        SuperMarket.Instance?.PlayCoinSound();
    }
}
