namespace Shopvane;

/// <summary>Repeats whatever clip its object plays.</summary>
public class LoopAnimationBehavior : Component
{
    public override void Start()
    {
        if (Get<Animation>() is { } player)
            player.wrapMode = ClipWrap.Loop;
    }
}
