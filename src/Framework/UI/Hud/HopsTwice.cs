namespace Shopvane;

/// <summary>Lets its object hop twice when it appears.</summary>
public class HopsTwice : Component
{
    private const float Height = 6f, Seconds = 0.125f;

    public override void OnEnable()
    {
        var place = Owner.LocalPosition;
        var above = place + new Vector3(0f, Height, 0f);
        new Sequence(Owner, realTime: true)
            .Append(Tween.Position(Owner, above, Seconds).With(Ease.OutQuad)).Append(Tween.Position(Owner, place, Seconds).With(Ease.InQuad))
            .Append(Tween.Position(Owner, above, Seconds).With(Ease.OutQuad)).Append(Tween.Position(Owner, place, Seconds).With(Ease.InQuad));
    }
}
