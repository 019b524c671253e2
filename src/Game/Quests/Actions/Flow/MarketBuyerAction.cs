namespace Shopvane;

/// <summary>
/// All is dark but the market's first customer, who hurries through the hall; done when the till begins with that customer, or when
/// the customer leaves without having bought anything.
/// </summary>
public class MarketBuyerAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float Hurry = 90f;

    private MarketNpcBuyer? customer;

    public override void Start()
    {
        _hasStarted = true;
        if (SuperMarket.Instance.Alive()?.Buyers is not [{ Owner.Active: true } first, ..])
        {
            _isComplete = true;
            return;
        }
        customer = first;
        customer.buyerComlete = ForceComplete;
        customer.speed = Hurry;
        Spotlight.Show(customer.Owner);
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
    }

    public override void Update()
    {
        if (customer.Alive() is not { Owner.Active: true })
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        Spotlight.Hide();
    }
}
