namespace Shopvane;

/// <summary>While a star is in the hall, everybody there is glad to be.</summary>
public partial class MarketNpcBuyer
{
    private const int PraiseSlot = 1;
    private const int EnergySlot = 2;

    private float gladAgainIn;

    private void StepStarVisit()
    {
        if (!MarketStarNpcManager.isStarNpcInMarket || !isNpcInMarket || !InMarket_Self)
            return;
        gladAgainIn -= Clock.Delta;
        var star = MarketStarNpcBuyer.instance;
        if (gladAgainIn > 0f || star == null)
            return;
        gladAgainIn = GlobalConfigSingleton.StarInCustomerRewardInterval;
        var conf = star.getNpcConfig();
        var slot = conf.customerAdditionType == "energy" ? EnergySlot : PraiseSlot;
        ShowReward(itemDoober[slot], conf.customerAdditionValue);
        Grant(slot, conf.customerAdditionValue, "starInMarket");
    }
}
