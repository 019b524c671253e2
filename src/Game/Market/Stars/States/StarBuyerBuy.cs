namespace Shopvane;

/// <summary>Takes everything that the shelf holds; an empty one sends the star to the fullest.</summary>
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

    /// <summary>Nothing to buy: word gets round.</summary>
    private void SetFail()
    {
        StarNpcIncommingShow.Show(starBuyer.getNpcConfig(), StarNews.FoundNothing);
        starBuyer.SetTaskState(StarNpcTaskState.DoneFail);
        if (SuperMarket.CanAddEnergy())
            SuperMarketMgr.AddEnergy(-starBuyer.getNpcConfig().decEnergyCount, true);
        starBuyer.ChangeState(new StarBuyerPayEnd());
    }
}
