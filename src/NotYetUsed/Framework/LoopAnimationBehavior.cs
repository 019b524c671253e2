namespace Shopvane;

/// <summary>Whatever clip its object plays goes on for ever.</summary>
public class LoopAnimationBehavior : Component
{
    public override void Start()
    {
        if (Get<Animation>() is { } player)
            player.wrapMode = ClipWrap.Loop;
    }
}
