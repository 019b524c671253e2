namespace Shopvane;

/// <summary>Base of the states in which a fan walks straight to a place, which may move.</summary>
public abstract class StarNpcFanWalk : IBuyerState
{
    private const float ArrivalDistance = 5f;

    protected MarketStarNpcFans fan;

    public BuyState state => BuyState.Null;

    public virtual void Enter(ICharacter buyer)
    {
        fan = (MarketStarNpcFans)buyer;
        fan.PutSignAway();
        fan.PlayAnim("Walk");
    }

    public abstract void Process(ICharacter buyer);

    public abstract void Exit(ICharacter buyer);

    /// <summary>Takes one step towards a place; true once the fan stands there.</summary>
    protected bool WalkTo(Vector3 place)
    {
        var way = place - fan.Owner.LocalPosition;
        if (way.LengthSquared() <= ArrivalDistance * ArrivalDistance)
            return true;
        fan.StepTowards(place);
        fan.ComputeRotationWithMoveDelta(way);
        return false;
    }
}
