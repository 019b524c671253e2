namespace Shopvane;

/// <summary>Some seconds inside a shop of the street. Whoever comes out leaves coins and a kind word.</summary>
public class PedestrianShop(MarketShopControl shop) : IBuyerState
{
    private const float WordSeconds = 1.5f;

    private MarketNpcPedestrain walker = null!;
    private float inside = Rng.Range(MarketConst.ShopTimeMin, MarketConst.ShopTimeMax + 1);
    private float leaving = MarketConst.LeaveShopWaitTime;

    public BuyState state => BuyState.BuyerShop;

    public void Enter(ICharacter buyer)
    {
        walker = (MarketNpcPedestrain)buyer;
        walker.AvatarParent.Active = false;
    }

    public void Process(ICharacter buyer)
    {
        if (inside > 0f)
        {
            inside -= Clock.FixedDelta;
            if (inside <= 0f)
                ComeOut();
        }
        else if ((leaving -= Clock.FixedDelta) <= 0f)
        {
            walker.Say(NpcBubbleKey.BuyerShopEnd, odds: 100, seconds: WordSeconds, name: shop.Title);
            Exit(buyer);
        }
    }

    public void Exit(ICharacter buyer) => walker.ChangeState(new PedestrianShopEnd());

    private void ComeOut()
    {
        walker.AvatarParent.Active = true;
        walker.Face(225f);
        walker.PlayAnim("idle_char");
        walker.ShopPay(ShopPayCategory.coin, shop.BuyerIncome());
    }
}
