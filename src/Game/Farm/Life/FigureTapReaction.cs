namespace Shopvane;

/// <summary>Somebody of the farm stops when tapped, hops, and waves if there is a clip for it.</summary>
public class FigureTapReaction : TapReactionBehaviour
{
    private const float HopSeconds = 0.16f, HopHeight = 14f, StopSeconds = 1.6f;

    public string clip = "";

    public override bool existsEffect() => true;

    public override bool PlayEffect()
    {
        Get<Stroller>()?.Rest(StopSeconds);
        if (clip.Length > 0 && Get<Figure>()?.Animation is { } player)
        {
            player.CrossFade(clip);
            player.CrossFadeQueued("idle");
        }
        new Sequence(Owner)
            .Append(Tween.Y(Owner, HopHeight, HopSeconds).With(Ease.OutQuad))
            .Append(Tween.Y(Owner, 0f, HopSeconds).With(Ease.InQuad));
        return true;
    }
}
