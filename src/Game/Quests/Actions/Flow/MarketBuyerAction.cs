namespace Shopvane;

/// <summary>All is dark but the market's first customer, who hurries through the hall; done when the till begins with that customer.</summary>
public class MarketBuyerAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float Hurry = 90f;

    public override void Start()
    {
        _hasStarted = true;
        if (SuperMarket.Instance.Alive()?.Buyers is not [var customer, ..])
        {
            _isComplete = true;
            return;
        }
        customer.buyerComlete = ForceComplete;
        customer.speed = Hurry;
        Spotlight.Show(customer.Owner);
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        Spotlight.Hide();
    }
}
