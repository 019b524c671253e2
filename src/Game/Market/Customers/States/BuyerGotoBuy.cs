namespace Shopvane;

/// <summary>Strolls to the chosen shelf, with a pause at each junction unless it is rush hour.</summary>
public class BuyerGotoBuy : BuyerWalkState
{
    private bool pause;
    private float pauseTime = 1f;

    /// <summary>Raised when a customer steps from the street onto the threshold.</summary>
    public static event Action? OnBuyerVisitEvt;

    public override BuyState state => BuyState.BuyerGotoBuy;

    /// <summary>Whether the customer pauses at each junction.</summary>
    protected virtual bool IsAtLeisure => SuperMarket.Mode() == MarketMode.Normal;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        var start = buyerentity.currentPoint!;
        Plan(start, buyerentity.targetPoint);
        SkipStart(start);
        passPoint = start;
        buyerentity.prePoint = start;
        if (ChooseNext())
            ComputeDirection();
    }

    public override void Process(ICharacter buyer)
    {
        if (buyerentity == null)
            return;
        if (!pause)
        {
            Move();
            return;
        }
        pauseTime -= Clock.FixedDelta;
        if (!IsAtLeisure)
            pauseTime = 0f;
        if (pauseTime <= 0f)
            GoAhead();
    }

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new BuyerBuy());

    /// <summary>Turns to another shelf at the next junction; false when only the last stretch is left.</summary>
    public bool ReComputePath(MarketWaypoint newTarget)
    {
        if (!CanTurn)
            return false;
        Plan(orientPoint!, newTarget);
        buyerentity.prePoint = passPoint;
        ChooseNext();
        ComputeDirection();
        return true;
    }

    /// <summary>Walks on after a pause.</summary>
    protected virtual void GoAhead()
    {
        pause = false;
        pauseTime = Rng.Range(2f, 3f);
        ComputeDirection();
        buyerentity.PlayAnim("Walk");
    }

    /// <summary>The cashier may greet the customer, and the customer may tell what they came for.</summary>
    protected virtual void CallEnterGate()
    {
        MarketCashier.ShowTip(NpcBubbleType.Cashier, NpcBubbleKey.EnterGate);
        buyerentity.Say(NpcBubbleKey.EnterGate);
    }

    protected virtual void CallOutWelcome() => OnBuyerVisitEvt?.Invoke();

    protected void Move()
    {
        if (ArrivedPoint())
        {
            PassPoint();
            CheckEntrance();
            // Whoever listened to these events may have sent the customer elsewhere.
            if (!ReferenceEquals(buyerentity.cur_State, this))
                return;
            var isWalking = ChooseNext();
            buyerentity.prePoint = buyerentity.currentPoint;
            if (isWalking && IsAtLeisure)
            {
                buyerentity.PlayAnim("idle_char");
                pause = true;
            }
        }
        Step();
    }

    /// <summary>A customer who pauses at the junction turns only after the pause.</summary>
    protected override void Turn()
    {
        buyerentity.orientPoint = orientPoint;
        if (!IsAtLeisure)
            ComputeDirection();
    }

    private void CheckEntrance()
    {
        var here = buyerentity.currentPoint!.posType;
        var before = buyerentity.prePoint!.posType;
        if (here == LocationType.Welcome && before == LocationType.Out)
            CallOutWelcome();
        if (here != LocationType.Inner || before == LocationType.Inner)
            return;
        buyerentity.isNpcInMarket = true;
        MarketNotifications.RaiseNpcEnterMarket();
        buyerentity.TryShowClickBubble();
        buyerentity.StartRoutine(MarketNpcBuyer.DelayShowTip(CallEnterGate, pauseTime));
    }
}
