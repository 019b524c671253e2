namespace Shopvane;

/// <summary>A part of the market's HUD that makes room for dialogs. Call the static methods to move all of them.</summary>
public class MarketHudTween : MovingHudPart
{
    private static MarketHUDTweenManager? Manager =>
        isQuitting || MarketHUDTweenManager.Instance == null ? null : MarketHUDTweenManager.Instance;

    public static void RaiseTween(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseTween(t, deployDuration, vector);

    public static void RaiseReset(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseReset(t, retractDuration, vector);

    public override void Start()
    {
        MarketHUDTweenManager.Tween += OnTween;
        MarketHUDTweenManager.Reset += OnReset;
    }

    public override void OnDestroy()
    {
        MarketHUDTweenManager.Tween -= OnTween;
        MarketHUDTweenManager.Reset -= OnReset;
    }
}
