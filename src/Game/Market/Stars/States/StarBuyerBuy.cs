namespace Shopvane;

/// <summary>The star takes everything that the shelf holds. When it is empty, the star turns to another one.</summary>
public class StarBuyerBuy : BuyerBuy
{
    private MarketStarNpcBuyer starBuyer;

    public override void Enter(ICharacter buyer)
    {
        starBuyer = (MarketStarNpcBuyer)buyer;
        base.Enter(buyer);
    }

    public override void Exit(ICharacter buyer)
    {
        if (starBuyer.buySuccess)
        {
            StarNpcIncommingShow.Show(starBuyer.getNpcConfig(), StarNews.Bought, starBuyer.targetBuy);
            starBuyer.SetTaskState(StarNpcTaskState.PayItem);
            starBuyer.ChangeState(new StarBuyerPay());
        }
        else if (starBuyer.TryRetarget())
            starBuyer.ChangeState(new StarBuyerGotoBuy());
        else
            SetFail();
    }

    protected override void BuyGoods() => starBuyer.targetShelf!.RefreshGoodsBuyAmount(starBuyer, starBuyer.getStarNpcId());

    /// <summary>Ends a visit on which there was nothing to buy, which costs the market some energy.</summary>
    private void SetFail()
    {
        StarNpcIncommingShow.Show(starBuyer.getNpcConfig(), StarNews.FoundNothing);
        starBuyer.SetTaskState(StarNpcTaskState.DoneFail);
        if (SuperMarket.CanAddEnergy())
            SuperMarketMgr.AddEnergy(-starBuyer.getNpcConfig().decEnergyCount, excuteCallback: true);
        starBuyer.ChangeState(new StarBuyerPayEnd());
    }
}
