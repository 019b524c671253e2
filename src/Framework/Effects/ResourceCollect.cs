namespace Shopvane;

/// <summary>Plays an effect where its object is tapped, such as leaves that fly off a tree. It gives no reward.</summary>
public sealed class ResourceCollect : WQTouchBehavior
{
    public SceneObject? particlePrefab;

    public string onTapSoundId = "";

    /// <summary>Seconds until it reacts to taps again.</summary>
    public float tapDelay = 1f;

    private double? lastTapTimestamp;

    public static event Action<ResourceCollect>? ResourceCollectTap;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || Clock.RealTime < lastTapTimestamp + tapDelay)
            return false;
        lastTapTimestamp = Clock.RealTime;
        ResourceCollectTap?.Invoke(this);
        WQParticleEffectManager.Instance?.Play(Owner, particlePrefab, Owner.ToLocal(WQTouchManager.GroundPositionFromScreen(gesture.Position)));
        return true;
    }
}
