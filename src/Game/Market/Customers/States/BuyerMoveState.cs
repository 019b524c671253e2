/*
 * Moves a MarketNpcTestBuyer in a straight line from its bornPoint towards its targetPoint, with
 * no junctions between; Enter sets the start and Process takes one step per call.
 */
namespace Shopvane;

/// <summary>The straight walk of a test walker, who keeps treading on the spot after arriving.</summary>
public class BuyerMoveState : IBuyerState
{
    private const float ArrivalDistance = 5f;

    public BuyState state => BuyState.BuyerPayEnd;

    public void Enter(ICharacter buyer)
    {
        var walker = (MarketNpcTestBuyer)buyer;
        walker.currentPoint = walker.bornPoint;
        walker.AvatarParent.GetInChildren<Animation>().Alive()?.CrossFade("Walk");
    }

    public void Process(ICharacter buyer)
    {
        var walker = (MarketNpcTestBuyer)buyer;
        var target = walker.targetPoint!;
        // The target's world position is converted into the parent's space, because LocalPosition
        // is measured there.
        var way = walker.Owner.Parent!.ToLocal(target.Owner.Position) - walker.Owner.LocalPosition;
        if (way.Length() <= ArrivalDistance)
            walker.currentPoint = target;
        // Normalizing a zero vector would give NaN and corrupt the position.
        if (way != Vector3.Zero)
            walker.Owner.LocalPosition += Vector3.Normalize(way) * (Clock.Delta * walker.speed);
    }

    public void Exit(ICharacter buyer) => ((MarketNpcTestBuyer)buyer).cur_State = null;
}
