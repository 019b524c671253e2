namespace Shopvane;

/// <summary>The rented robot. It refills empty shelves; when there are none, it sweeps, or else takes a stroll. When its time is up, it leaves.</summary>
public class MarketNpcRobot : MarketNpcBuyer
{
    private const float WordSeconds = 3f;

    /// <summary>The cleaner, which is shown while the robot sweeps.</summary>
    public SceneObject xichengqi;

    public override void StartProcedure()
    {
        Owner.Name = "Market-Robot";
        currentPoint = Rng.Pick(Market.robotWalkWayPoints);
        Owner.Position = currentPoint.Owner.Position;
        SetPace(SuperMarket.Mode());
        LoadNpcBuyer();
    }

    public override void SetPace(MarketMode mode)
    {
        var rate = mode == MarketMode.Burst ? MarketConst.Robot_RateBurst : MarketConst.Robot_RateNormal;
        SetPace(MarketConst.Robot_Speed * rate, MarketConst.Robot_Anim_Speed * rate);
    }

    /// <summary>Chooses the next job.</summary>
    public void RobotRunning()
    {
        xichengqi.Active = false;
        if (!SuperMarketMgr.Instance.RobotAlreadyBuy)
            MarketNotifications.RaiseRobotExpire();
        else if (Market.GetAutoRestockDetailNear(this, currentPoint) is { } job)
            Go(job.TargetShelf.wayPoint, new RobotRestock(job));
        else if (Market.marketRubbishPool.Count > 0)
            Sweep(Rng.Pick(Market.marketRubbishPool));
        else
            Go(Rng.Pick(Market.robotWalkWayPoints), new RobotIdle());
    }

    internal void Say(NpcBubbleKey key) => Speak(BubbleTexts.Choose(NpcBubbleType.Robot, key), WordSeconds);

    protected override void LoadNpcBuyer() => LoadComplete(WQAssetManager.Load<SceneObject>("prefabs/characters/Role_Robot"));

    protected override void ModelInitEnd() => RobotRunning();

    private void Sweep(MarketRubbish piece) => Go(piece.wayPoint, new RobotSweep(piece));

    private void Go(MarketPathWaypoint? to, RobotWork then)
    {
        targetPoint = to;
        ChangeState(new RobotGotoTarget(then));
    }
}
