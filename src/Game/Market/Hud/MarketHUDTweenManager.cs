namespace Shopvane;

/// <summary>Moves the market's HUD aside and back.</summary>
public class MarketHUDTweenManager : HudTweenQueue
{
    public static event HudTweenHander? Reset;

    public static event HudTweenHander? Tween;

    public static MarketHUDTweenManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    protected override void Play(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector) =>
        (a == HUDTweenAction.Reset ? Reset : Tween)?.Invoke(t, duration, vector);
}
