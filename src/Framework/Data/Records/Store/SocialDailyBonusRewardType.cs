namespace Shopvane;

public enum SocialDailyBonusRewardType
{
    GrandPrize,
    Rare,
    Coins,
    Craft,
    MillOutput,
}
