namespace Shopvane;

/// <summary>To the end of the way, with a look around at each corner unless it is rush hour.</summary>
public class PedestrianWander : BuyerWalkState
{
    private bool pause;
    private float pauseTime = 3f;

    public override BuyState state => BuyState.BuyerWander;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        passPoint = buyerentity.currentPoint!;
        Plan(passPoint, buyerentity.targetPoint);
        if (ChooseNext())
            ComputeDirection();
    }

    public override void Process(ICharacter buyer)
    {
        if (pause && !GoesOn())
            return;
        if (ArrivedPoint())
        {
            PassPoint();
            if (!ChooseNext())
                return;
            if (SuperMarket.Mode() == MarketMode.Normal)
            {
                buyerentity.PlayAnim("idle_char");
                pause = true;
            }
        }
        Step();
    }

    public override void Exit(ICharacter buyer) => buyerentity.PushInPool();

    /// <summary>Whoever looks around turns afterwards.</summary>
    protected override void Turn()
    {
        if (SuperMarket.Mode() == MarketMode.Burst)
            ComputeDirection();
    }

    private bool GoesOn()
    {
        pauseTime -= Clock.FixedDelta;
        if (pauseTime > 0f && SuperMarket.Mode() == MarketMode.Normal)
            return false;
        pause = false;
        pauseTime = 1f;
        ComputeDirection();
        buyerentity.PlayAnim("Walk");
        return true;
    }
}
