namespace Shopvane;

/// <summary>A tap on this water splashes.</summary>
public class TapSplash : WQTouchBehavior
{
    private const float Seconds = 1f;

    public SceneObject? splash;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || splash == null)
            return false;
        var drops = WQEntitiesManager.CreateEntity(splash, WQTouchManager.GroundPositionFromScreen(gesture.Position), 1f);
        drops.Get<ParticleSystem>()?.Play();
        Destroy(drops, Seconds);
        WQEngineNotifications.RaiseSound("sndDooberWater");
        return true;
    }
}
