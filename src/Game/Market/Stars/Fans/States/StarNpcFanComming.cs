namespace Shopvane;

/// <summary>A fan runs up from beyond the edge of the screen, and stops on the way when the star goes in first.</summary>
public class StarNpcFanComming : StarNpcFanWalk
{
    private const float MaxSpeed = 250f;
    private const int LeastBeyondEdge = 20, MostBeyondEdge = 200;

    private Vector3 targetPos;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        fan.PlayAnim("Run");
        fan.speed = MaxSpeed;
        targetPos = fan.Owner.LocalPosition;
        fan.Owner.LocalPosition = targetPos with { X = OutOfSight() };
    }

    public override void Process(ICharacter buyer)
    {
        if (WalkTo(targetPos) || MarketStarNpcManager.isStarNpcInMarket)
            Exit(buyer);
    }

    public override void Exit(ICharacter buyer)
    {
        fan.SetPace(SuperMarket.Mode());
        fan.ChangeState(new StarNpcFanWait());
    }

    private float OutOfSight()
    {
        var isLeft = fan.welcomePath == 0;
        var beyond = Rng.Range(LeastBeyondEdge, MostBeyondEdge);
        // While the player is elsewhere the market lies far away from what is on the screen.
        if (!MarketHud.showAllDoober)
            return targetPos.X + (isLeft ? -beyond : beyond);
        var edge = WQUIManager.Instance!.HudCamera!.ViewportToWorld(new Vector3(isLeft ? 0f : 1f, 0.5f, 0f));
        var x = fan.Owner.Parent!.ToLocal(edge).X;
        return isLeft ? MathF.Min(x, targetPos.X) - beyond : MathF.Max(x, targetPos.X) + beyond;
    }
}
