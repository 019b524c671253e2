namespace Shopvane;

/// <summary>Stays around the star until it leaves the hall.</summary>
public class StarNpcFanSurround : StarNpcFanWalk
{
    private const float MostTurn = 15f;

    private bool isStanding;
    private float reactionTime;

    public override void Process(ICharacter buyer)
    {
        if (!MarketStarNpcManager.isStarNpcInMarket || fan.curStar == null)
        {
            Exit(buyer);
            return;
        }
        var star = fan.curStar.Owner.LocalPosition;
        if (fan.StopDistance > 0f && Vector3.Distance(star, fan.Owner.LocalPosition) <= fan.StopDistance)
            Stand();
        else if (isStanding && reactionTime > 0f)
            reactionTime -= Clock.FixedDelta;
        else if (WalkTo(star + fan.starOffset))
            Stand();
        else if (isStanding)
        {
            isStanding = false;
            fan.PlayAnim("Walk");
        }
    }

    public override void Exit(ICharacter buyer) => fan.ChangeState(new StarNpcFanLeave());

    private void Stand()
    {
        if (isStanding)
            return;
        isStanding = true;
        reactionTime = Rng.Range(fan.ReactionDelayRange.X, fan.ReactionDelayRange.Y);
        fan.PlayAnim("idle_char");
        fan.Face(fan.curStar!.AvatarParent.LocalEuler.Y + Rng.Range(-MostTurn, MostTurn));
    }
}
