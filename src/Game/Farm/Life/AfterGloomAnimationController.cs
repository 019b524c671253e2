namespace Shopvane;

/// <summary>It keeps still under the gloom, and moves as soon as the land is the player's.</summary>
public sealed class AfterGloomAnimationController : Component, IPollutableEntity
{
    public void SetPolluted(bool polluted) => Get<AnimationRandomizer>()!.Enabled = Get<Animation>()!.Enabled = !polluted;
}
