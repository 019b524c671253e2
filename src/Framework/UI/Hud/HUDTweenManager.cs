namespace Shopvane;

/// <summary>Moves the farm's HUD aside and back.</summary>
public class HUDTweenManager : HudTweenQueue
{
    public static event HudTweenHander? Reset;

    public static event HudTweenHander? Tween;

    public static HUDTweenManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    protected override void Play(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector) =>
        (a == HUDTweenAction.Reset ? Reset : Tween)?.Invoke(t, duration, vector);
}
