namespace Shopvane;

/// <summary>Hands out what the player has earned besides sales.</summary>
public static class MarketRewardsManager
{
    /// <summary>Gives all rewards, and shows them one after the other in a window.</summary>
    public static void ShowRewards(IReadOnlyList<MarketReward> rewards)
    {
        if (rewards.Count == 0)
            return;
        foreach (var reward in rewards)
            reward.Grant();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        (SceneObject.FindAll<EarnRewards>().Find(static window => window.IsShowing) ?? WQUIManager.Instance?.OpenCustomDialog<EarnRewards>())?.Init(rewards);
    }

    /// <param name="from">Where the reward leaps out before it flies to its counter.</param>
    public static void ShowRewards(string item, int amount, SceneObject from)
    {
        if (amount < 1)
            return;
        // What comes out of a window has to fly in front of it.
        if (from.GetInParents<WQDialog>() is { isSuperMarket: false })
            WalkPet.DooberReward(item, amount, from.Position, 0.3f, inMarketHud: true);
        else
            MarketDoober.Burst(from.Position, item, amount);
        SuperMarket.Instance?.PlayCoinSound();
    }
}
