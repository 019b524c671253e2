/*
 * Runs a shop visit on two timers that Process counts down one after the other. Enter hides the
 * customer's avatar for the first; when it runs out, ComeOut shows the avatar again, and the
 * second keeps the customer standing outside before Exit hands over to the state from Next.
 */
namespace Shopvane;

/// <summary>Spends some seconds in a shop of the street. In the player's own street, the customer then pays some coins and praises the shop.</summary>
public class BuyerShop(MarketShopControl shop) : IBuyerState
{
    private const float WordSeconds = 1.5f;

    private MarketNpcBuyer visitor = null!;
    private float inside = Rng.Range(MarketConst.ShopTimeMin, MarketConst.ShopTimeMax + 1);
    private float leaving = MarketConst.LeaveShopWaitTime;

    public BuyState state => BuyState.BuyerShop;

    public void Enter(ICharacter buyer)
    {
        visitor = (MarketNpcBuyer)buyer;
        visitor.TryHideClickBubble();
        visitor.AvatarParent.Active = false;
        MarketNotifications.RaiseBuyerEnterShop(visitor);
    }

    public void Process(ICharacter buyer)
    {
        if (inside > 0f)
        {
            inside -= Clock.FixedDelta;
            // Only the tick that takes the timer from above zero to zero or below gets here, so
            // the customer comes out and pays once.
            if (inside <= 0f)
                ComeOut();
        }
        else if ((leaving -= Clock.FixedDelta) <= 0f)
        {
            if (visitor.InMarket_Self)
                visitor.Say(NpcBubbleKey.BuyerShopEnd, odds: 100, seconds: WordSeconds, name: shop.Title);
            Exit(buyer);
        }
    }

    public void Exit(ICharacter buyer) => visitor.ChangeState(Next());

    protected virtual IBuyerState Next() => new BuyerShopEnd(shop);

    private void ComeOut()
    {
        visitor.AvatarParent.Active = true;
        visitor.Face(225f);
        visitor.PlayAnim("idle_char");
        if (visitor.InMarket_Self)
            visitor.ShopPay(ShopPayCategory.coin, shop.BuyerIncome());
    }
}
