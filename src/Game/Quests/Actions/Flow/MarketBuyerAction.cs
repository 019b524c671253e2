namespace Shopvane;

/// <summary>
/// Leaves only the market's first customer lit, and hurries them through the hall. Done
/// when the till begins with them, or when they leave without having bought anything.
/// </summary>
public class MarketBuyerAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float Hurry = 90f;

    private MarketNpcBuyer? customer;

    public override void Start()
    {
        _hasStarted = true;
        if (!ConditionHolds || SuperMarket.Instance.Alive()?.Buyers is not [{ Owner.Active: true } first, ..])
        {
            _isComplete = true;
            return;
        }
        customer = first;
        customer.buyerComlete = ForceComplete;
        customer.speed = Hurry;
        Spotlight.Show(customer.Owner);
        GameProtoActions.ToggleHUD(false, null);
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
