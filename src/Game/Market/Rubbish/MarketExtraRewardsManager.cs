namespace Shopvane;

/// <summary>Small things that may be found in the rubbish.</summary>
public class MarketExtraRewardsManager : Component
{
    public ExtraReward[] lstExtrarewards = [];

    public static MarketExtraRewardsManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Draws a reward by weight; null when there is none. Energy is left out while the market can't take any.</summary>
    public ExtraReward? GetExtraReward() => Weighted.Pick(
        lstExtrarewards.Where(static reward => reward.itemKey != "market_energy" || SuperMarket.CanAddEnergy()), static reward => reward.categoryRate);
}
