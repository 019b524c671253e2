namespace Shopvane;

/// <summary>Keeps its object still under the gloom, and lets it move as soon as the land is the player's.</summary>
public sealed class AfterGloomAnimationController : Component, IPollutableEntity
{
    public void SetPolluted(bool polluted) => Get<AnimationRandomizer>()!.Enabled = Get<Animation>()!.Enabled = !polluted;
}
