namespace Shopvane;

/// <summary>The star walks in with a greeting, and looks around first if there is time.</summary>
public class StarBuyerGotoBuy : BuyerGotoBuy
{
    private const float GreetingSeconds = 3f;

    private MarketStarNpcBuyer starBuyerEndity;

    protected override bool IsAtLeisure => base.IsAtLeisure && (!MarketStarNpcManager.IsFirstVisit || starBuyerEndity.getNpcPaused());

    public override void Enter(ICharacter buyer)
    {
        starBuyerEndity = (MarketStarNpcBuyer)buyer;
        starBuyerEndity.VisableNode.Active = true;
        base.Enter(buyer);
    }

    public override void Exit(ICharacter buyer) =>
        starBuyerEndity.ChangeState(starBuyerEndity.StrollTime > 0f ? new StarBuyerStroll() : new StarBuyerBuy());

    protected override void GoAhead()
    {
        if (!starBuyerEndity.getNpcPaused())
            base.GoAhead();
    }

    protected override void CallOutWelcome()
    {
        MarketStarNpcManager.isStarNpcInMarket = true;
        base.CallOutWelcome();
        starBuyerEndity.isNpcInMarket = true;
        starBuyerEndity.ShowBubble(starBuyerEndity.getNpcConfig().InDoorText, GreetingSeconds);
        if (starBuyerEndity.StrollTime > 0f)
            Exit(starBuyerEndity);
    }
}
