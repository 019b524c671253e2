namespace Shopvane;

/// <summary>Base of the states in which customers walk from their current waypoint over junctions to a target.</summary>
public abstract class BuyerWalkState : IBuyerState
{
    private const float ArrivalDistance = 5f;

    private MarketPathWaypoint[] junctions = [];
    private MarketPathWaypoint? target;
    private int next;
    private Vector3 place;

    /// <summary>The waypoint reached last; the way to <see cref="orientPoint"/> begins there.</summary>
    protected MarketPathWaypoint passPoint;

    protected MarketNpcBuyer buyerentity;

    public abstract BuyState state { get; }

    /// <summary>The waypoint that the customer is walking to; null until the first one is chosen.</summary>
    protected MarketPathWaypoint? orientPoint { get; private set; }

    /// <summary>Whether a junction is still ahead, where the customer can turn to another shelf.</summary>
    protected bool CanTurn => next < junctions.Length;

    public virtual void Enter(ICharacter buyer)
    {
        buyerentity = (MarketNpcBuyer)buyer;
        buyerentity.PlayAnim("Walk");
    }

    public abstract void Process(ICharacter buyer);

    public abstract void Exit(ICharacter buyer);

    /// <summary>Finds the way. Call <see cref="ChooseNext"/> to set out for its first waypoint.</summary>
    protected void Plan(MarketPathWaypoint from, MarketPathWaypoint? to)
    {
        junctions = MarketPathFinder.GetPathNodes(buyerentity, from, to);
        target = junctions.Length > 0 && ReferenceEquals(junctions[^1], to) ? null : to;
        next = 0;
    }

    /// <summary>Leaves out the waypoint on which the customer stands already.</summary>
    protected void SkipStart(MarketPathWaypoint start)
    {
        if (junctions.Length > 0 && ReferenceEquals(junctions[0], start))
            next = 1;
        if (ReferenceEquals(target, start))
            (next, target) = (junctions.Length, null);
    }

    /// <summary>Makes the next waypoint of the plan the one to walk to; false when there is none.</summary>
    protected bool SelectNode()
    {
        var chosen = next < junctions.Length ? junctions[next] : target;
        if (chosen == null)
            return false;
        orientPoint = chosen;
        place = buyerentity.RoomAt(chosen);
        return true;
    }

    /// <summary>Turns to the next waypoint. When there is none, this ends the walk and returns false.</summary>
    protected bool ChooseNext()
    {
        if (!SelectNode())
        {
            EndWalk();
            return false;
        }
        Turn();
        return true;
    }

    protected virtual void EndWalk() => Exit(buyerentity);

    protected virtual void Turn() => ComputeDirection();

    protected bool ArrivedPoint() => Vector3.Distance(buyerentity.Owner.LocalPosition, place) <= ArrivalDistance;

    /// <summary>Crosses the waypoint that was reached off the plan.</summary>
    protected void PassPoint()
    {
        if (next < junctions.Length)
            next++;
        else
            target = null;
        passPoint = orientPoint!;
        buyerentity.currentPoint = passPoint;
    }

    /// <summary>Walks to a place near the waypoint instead of onto it.</summary>
    protected void Aim(Vector3 at) => place = at;

    protected void Step() => buyerentity.StepTowards(place);

    /// <summary>Turns the customer to face the way. For diagonal ways the market's table of directions decides.</summary>
    protected void ComputeDirection()
    {
        var way = place - buyerentity.Owner.LocalPosition;
        var slope = MathF.Abs(way.Y) / MathF.Max(1f, MathF.Abs(way.X));
        if (slope < 0.6f)
            buyerentity.Face(way.X < 0f ? 270f : 90f);
        else if (slope > 1.6f)
            buyerentity.Face(way.Y < 0f ? 180f : 0f);
        else
            buyerentity.AvatarParent.LocalEuler = buyerentity.GetPathDirection(passPoint.Owner.Name, orientPoint!.Owner.Name);
    }
}
