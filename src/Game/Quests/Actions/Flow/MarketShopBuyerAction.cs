namespace Shopvane;

/// <summary>Somebody walks to the breakfast shop; done once they are inside.</summary>
public class MarketShopBuyerAction(WQProtoAction data) : WQProtoActionController(data)
{
    private MarketNpcBuyer? visitor;

    public override void Start()
    {
        _hasStarted = true;
        if (SuperMarket.Instance.Alive() is not { } market)
            return;
        visitor = market.AddBuyer();
        visitor.ShopGuideBuyer = true;
        MarketNotifications.BuyerEnterShop += CheckVisitor;
    }

    public override void ForceComplete()
    {
        MarketNotifications.BuyerEnterShop -= CheckVisitor;
        base.ForceComplete();
    }

    private void CheckVisitor(MarketNpcBuyer buyer)
    {
        if (buyer == visitor)
            ForceComplete();
    }
}
