namespace Shopvane;

/// <summary>Small things that may be found in the rubbish.</summary>
public class MarketExtraRewardsManager : Component
{
    public ExtraReward[] lstExtrarewards = [];

    public static MarketExtraRewardsManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Draws a reward by weight; null when there is none. Energy is left out while the market can't take any.</summary>
    public ExtraReward? GetExtraReward()
    {
        var candidates = Array.FindAll(lstExtrarewards, static reward => reward.itemKey != "market_energy" || SuperMarket.CanAddEnergy());
        var drawn = Rng.Range(0, candidates.Sum(static reward => reward.categoryRate));
        return Array.Find(candidates, reward => (drawn -= reward.categoryRate) < 0);
    }
}
