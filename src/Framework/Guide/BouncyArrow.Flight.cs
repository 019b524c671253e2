namespace Shopvane;

/// <summary>Lets the arrow fly in, so that the player sees where it goes.</summary>
public partial class BouncyArrow
{
    private const float GrowSeconds = 0.5f;
    private const float FlySeconds = 1f;

    private bool isFlying;
    private Sequence? flight;

    /// <summary>Lets the arrow fly from a point of the interface to its target.</summary>
    public static void TweenArrowtoUI(Vector3 start)
    {
        if (IsAttached())
            Instance!.Fly(start);
    }

    private void Fly(Vector3 start)
    {
        var goal = Rest();
        isFlying = true;
        Owner.Position = start with { Z = goal.Z };
        flight = new Sequence(Owner, realTime: true);
        if (_arrowType == ArrowType.Arrow)
        {
            var scale = Owner.LocalScale;
            Owner.LocalScale = new Vector3(0.01f);
            flight.Append(Tween.Scale(Owner, scale, GrowSeconds).With(Ease.InOutElastic));
        }
        flight.Append(Tween.WorldPosition(Owner, goal, FlySeconds).With(_arrowType == ArrowType.Arrow ? Ease.InExpo : Ease.Linear)).Then(StopFlight);
    }

    private void StopFlight()
    {
        flight?.Kill();
        (flight, isFlying) = (null, false);
        Owner.LocalScale = Vector3.One;
    }
}
