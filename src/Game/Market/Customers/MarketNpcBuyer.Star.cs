namespace Shopvane;

/// <summary>While a star visits the market, the customers inside keep giving energy or praise.</summary>
public partial class MarketNpcBuyer
{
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
        var amount = conf.customerAdditionValue;
        switch (conf.customerAdditionType)
        {
            case "energy":
                if (!SuperMarket.CanAddEnergy())
                    break;
                SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
                ShowReward("market_energy", amount);
                break;
            case "heart":
                // The purse only records what stars have brought; the market itself counts the praise.
                InventoryHelper.Currency?.Add("market_prise", amount, "");
                SuperMarketMgr.AddPrise(amount, excuteCallback: true);
                ShowReward("market_prise", amount);
                break;
        }
    }
}
