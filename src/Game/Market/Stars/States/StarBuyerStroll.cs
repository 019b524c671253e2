namespace Shopvane;

/// <summary>Walks from one place in the hall to another, with a look at each.</summary>
public class StarBuyerStroll : BuyerWalkState
{
    private bool pause;
    private float pauseTime = 1f;
    private INPCStroll stroll;

    public override BuyState state => BuyState.Null;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        stroll = (INPCStroll)buyer;
        RandomWayPoint();
    }

    public override void Process(ICharacter buyer)
    {
        stroll.StrollTime -= Clock.FixedDelta;
        if (!pause)
        {
            Move();
            return;
        }
        pauseTime -= Clock.FixedDelta;
        if (pauseTime > 0f && SuperMarket.Mode() != MarketMode.Burst)
            return;
        if (stroll.StrollTime <= 0f)
        {
            Exit(buyer);
            return;
        }
        pause = false;
        pauseTime = Rng.Range(2f, 3f);
        buyerentity.PlayAnim("Walk");
        ComputeDirection();
    }

    public override void Exit(ICharacter buyer)
    {
        var star = (MarketStarNpcBuyer)buyer;
        star.StrollTime = 0f;
        star.TryRetarget();
        star.ChangeState(new StarBuyerGotoBuy());
    }

    private void Move()
    {
        if (ArrivedPoint())
        {
            PassPoint();
            if (!SelectNode())
                RandomWayPoint();
            buyerentity.PlayAnim("idle_char");
            pause = true;
            return;
        }
        Step();
    }

    private void RandomWayPoint()
    {
        var here = buyerentity.currentPoint!;
        var places = buyerentity.Market.PathMgr.targetPoints.FindAll(point =>
            point.posType == LocationType.Inner
            && point.Location != MarketLocation.ShouYinTai
            && !ReferenceEquals(point, here)
            && point.Owner.ActiveInHierarchy);
        passPoint = buyerentity.prePoint = here;
        Plan(here, Rng.Pick(places));
        SkipStart(here);
        if (SelectNode())
            ComputeDirection();
    }
}
