namespace Shopvane;

/// <summary>A part of the farm's HUD that makes room for dialogs. Call the static methods to move all of them.</summary>
public class HUDTween : MovingHudPart
{
    private static bool _MomentarilyPreventOtherTweens;

    /// <summary>While a dialog plays a presentation of its own, requests to move the HUD are dropped.</summary>
    public static bool MomentarilyPreventOtherTweens
    {
        get => _MomentarilyPreventOtherTweens;
        set => _MomentarilyPreventOtherTweens = value;
    }

    private static HUDTweenManager? Manager =>
        isQuitting || _MomentarilyPreventOtherTweens || HUDTweenManager.Instance == null ? null : HUDTweenManager.Instance;

    public static void RaiseTween(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseTween(t, deployDuration, vector);

    public static void RaiseReset(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseReset(t, retractDuration, vector);

    public override void Awake()
    {
        HUDTweenManager.Tween += OnTween;
        HUDTweenManager.Reset += OnReset;
    }

    public override void OnDestroy()
    {
        HUDTweenManager.Tween -= OnTween;
        HUDTweenManager.Reset -= OnReset;
    }
}
