namespace Shopvane;

/// <summary>How likely each prize of the lucky wheel is.</summary>
public class PrizeWheelChances : Component
{
    public Grid prizes;

    public override void Start() => prizes.Fill<PrizeWheelChance, PrizeWheelReward>(
        SocialDailyBonusManager_New.Rewards.OrderByDescending(static prize => prize.rate), static (cell, prize) => cell.Show(prize));
}
