namespace Shopvane;

/// <summary>Carries the goods to the till.</summary>
public class BuyerPay : BuyerWalkState
{
    public override BuyState state => BuyState.BuyerPay;

    /// <summary>Whether the customer is on the last stretch before the till.</summary>
    public bool IsNearQueue => ReferenceEquals(orientPoint, buyerentity.targetPoint);

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        passPoint = buyerentity.currentPoint!;
        buyerentity.targetPoint = MarketPathFinder.GetWaypoint(MarketLocation.ShouYinTai);
        Plan(passPoint, buyerentity.targetPoint);
        ChooseNext();
    }

    public override void Process(ICharacter buyer)
    {
        if (buyerentity == null)
            return;
        // If others are queueing, the customer goes to the end of the queue instead of walking through it.
        if (IsNearQueue)
        {
            Aim(SuperMarket.Instance!.EndOfPayQueue(buyerentity, buyerentity.PlaceOf(orientPoint!)));
            ComputeDirection();
        }
        if (ArrivedPoint())
        {
            PassPoint();
            if (!ChooseNext())
                return;
        }
        Step();
    }

    public override void Exit(ICharacter buyer) => buyerentity.cur_State = null;

    protected virtual void OnBuyEnd() => buyerentity.ChangeState(new BuyerPayQueue());

    protected override void EndWalk() => OnBuyEnd();
}
