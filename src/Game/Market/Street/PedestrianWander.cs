namespace Shopvane;

/// <summary>A passer-by walks to the end of their way, and looks around at each corner unless it is rush hour.</summary>
public class PedestrianWander : BuyerWalkState
{
    private bool pause;
    private float pauseTime = 3f;

    public override BuyState state => BuyState.BuyerWander;

    protected virtual MarketPathWaypoint? Goal => buyerentity.targetPoint;

    /// <summary>Whether the passer-by stops at each corner to look around, and only then turns.</summary>
    protected virtual bool LooksAround => SuperMarket.Mode() == MarketMode.Normal;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        passPoint = buyerentity.currentPoint!;
        Plan(passPoint, Goal);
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
            if (LooksAround)
            {
                buyerentity.PlayAnim("idle_char");
                pause = true;
            }
        }
        Step();
    }

    public override void Exit(ICharacter buyer) => buyerentity.PushInPool();

    protected override void Turn()
    {
        if (!LooksAround)
            ComputeDirection();
    }

    private bool GoesOn()
    {
        pauseTime -= Clock.FixedDelta;
        if (pauseTime > 0f && LooksAround)
            return false;
        pause = false;
        pauseTime = 1f;
        ComputeDirection();
        buyerentity.PlayAnim("Walk");
        return true;
    }
}
