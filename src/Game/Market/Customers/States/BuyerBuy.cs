namespace Shopvane;

/// <summary>Stands at the shelf for two seconds and takes one unit of the wanted goods, if there is one. Then waits for a place in the queue.</summary>
public class BuyerBuy : IBuyerState
{
    private float time = 2f;

    protected MarketNpcBuyer buyerentity;

    public BuyState state => BuyState.BuyerBuy;

    public virtual void Enter(ICharacter buyer)
    {
        buyerentity = (MarketNpcBuyer)buyer;
        buyerentity.Rest();
        buyerentity.buySuccess = false;
        var shelf = buyerentity.targetShelf!;
        if (buyerentity.InMarket_Self)
        {
            if (buyerentity.targetBuy?.id == shelf.shelfOffer?.cur_goodId && shelf.CanSell())
            {
                buyerentity.Say(NpcBubbleKey.ExistGoods, buyerentity.targetBuy!.IconForCurrentLanguage());
                buyerentity.buySuccess = true;
                buyerentity.PlayTake();
                MarketNotifications.RaiseNpcExistGoods();
                BuyGoods();
            }
            else if (buyerentity.BuyerUnrestock)
            {
                buyerentity.Say(NpcBubbleKey.NoGoods, odds: 100);
                MarketNotifications.RaiseNpcCannotBuyGood();
            }
            else
                buyerentity.Say(NpcBubbleKey.FewGoods);
        }
        buyerentity.FaceShelf();
    }

    public void Process(ICharacter buyer)
    {
        if (time >= 0f)
            time -= Clock.FixedDelta;
        else if (!buyerentity.buySuccess || buyerentity.Market.HasRoomInPayQueue())
            Exit(buyer);
    }

    public virtual void Exit(ICharacter buyer) => buyerentity.ChangeState(buyerentity.buySuccess ? new BuyerPay() : new BuyerPayEnd());

    protected virtual void BuyGoods() => buyerentity.targetShelf!.RefreshGoodsBuyAmount(buyerentity, -1);
}
