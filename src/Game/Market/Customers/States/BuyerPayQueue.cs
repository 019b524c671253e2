namespace Shopvane;

/// <summary>Lines up at the till, moves up as those ahead leave, and pays.</summary>
public class BuyerPayQueue : IBuyerState
{
    private const float ArrivalDistance = 5f;

    /// <summary>The last part of the time at the till, in which the customer already holds the bag and cheers.</summary>
    private const float GladShare = 0.2f;

    private float payTimeTick;
    private bool isWalking = true, isGlad;

    protected MarketNpcBuyer buyerentity;

    /// <summary>The customer's place in the queue; the market moves it up.</summary>
    public Vector3 queueTargetPosition;

    public BuyState state => BuyState.BuyerPayQueue;

    public virtual void Enter(ICharacter buyer)
    {
        buyerentity = (MarketNpcBuyer)buyer;
        buyerentity.PlayAnim("Walk");
        MarketCashier.ShowTip(NpcBubbleType.Cashier, NpcBubbleKey.InPayQueue);
        var market = SuperMarket.Instance!;
        market.PushNpcInPayQueue(buyerentity);
        payTimeTick = MarketConst.CashierTime;
        queueTargetPosition = market.ComputePositionInQueue(buyerentity);
    }

    public void Process(ICharacter buyer)
    {
        if (!CheckPayValid())
            WalkTo(queueTargetPosition);
        else if (WalkTo(buyerentity.PlaceOf(buyerentity.targetPoint!)))
            Pay();
    }

    public virtual void Exit(ICharacter buyer)
    {
        SuperMarket.Instance!.PopNpcFromPayQueue();
        buyerentity.CarryBag();
        buyerentity.ChangeState(NextState());
    }

    protected virtual IBuyerState NextState() => new BuyerPayEnd();

    protected virtual bool CheckPayValid() => SuperMarket.Instance!.canPayFromPayQueue(buyerentity);

    protected virtual void OnPaid()
    {
    }

    /// <summary>Walks to a place in the queue; true once the customer stands there.</summary>
    private bool WalkTo(Vector3 place)
    {
        var way = place - buyerentity.Owner.LocalPosition;
        if (way.LengthSquared() > ArrivalDistance * ArrivalDistance)
        {
            isWalking = true;
            buyerentity.PlayAnim("Walk");
            buyerentity.StepTowards(place);
            buyerentity.Face(way.X < 0f ? 270f : 90f);
            return false;
        }
        if (isWalking)
            buyerentity.Rest();
        isWalking = false;
        buyerentity.Face(SuperMarket.Instance!.FacingInQueue(buyerentity));
        return true;
    }

    private void Pay()
    {
        if (payTimeTick <= 0f)
        {
            // Where serving a customer takes no time at all, nothing has been paid yet.
            Settle();
            WQEngineNotifications.RaiseDeed(DeedKind.CustomerServed);
            Exit(buyerentity);
            return;
        }
        payTimeTick -= Clock.FixedDelta * MarketCashier.Pace;
        if (!buyerentity.payQueue)
        {
            MarketCashier.Instance?.ShowSellTimer();
            buyerentity.payQueue = true;
            if (MarketHud.showAllDoober)
                WQEngineNotifications.RaiseSound("sndScan");
            buyerentity.buyerComlete?.Invoke();
        }
        if (payTimeTick < MarketConst.CashierTime * 0.5f)
            Settle();
        if (isGlad || payTimeTick > MarketConst.CashierTime * GladShare)
            return;
        isGlad = true;
        buyerentity.CarryBag();
        buyerentity.Rest();
        buyerentity.Cheer();
    }

    private void Settle()
    {
        if (buyerentity.hasPay)
            return;
        MarketCashier.ShowTip(NpcBubbleType.Cashier, NpcBubbleKey.InPay);
        buyerentity.hasPay = true;
        buyerentity.PlayPay();
        MarketShelf.SellOneGoods(buyerentity);
        OnPaid();
    }
}
