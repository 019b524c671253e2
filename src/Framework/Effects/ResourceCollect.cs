namespace Shopvane;

/// <summary>Something flies off where it is tapped, such as leaves from a tree. It gives nothing.</summary>
public sealed class ResourceCollect : WQTouchBehavior
{
    public SceneObject? particlePrefab;

    public string onTapSoundId = "";

    /// <summary>Seconds until it answers again.</summary>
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
