/*
 * Moves, scales or fades one part of the HUD on request. RaiseTween and RaiseReset pass a request
 * to HUDTweenManager, whose Tween and Reset events each part listens to; those whose type matches
 * respond. OnTween and OnReset differ only in the targets they give to Move: the deploy values
 * lead away, the default values back. The static flags can stop requests for all parts before they
 * reach the manager.
 */
namespace Shopvane;

/// <summary>A part of the HUD that slides away when a dialog needs the room, and back afterwards.</summary>
public class HUDTween : Component
{
    public const float deployDuration = 0.5f;
    public const float retractDuration = 0.5f;

    public HUDTweenType type;
    public bool performPositionTransition = true;

    /// <summary>Reads the marker's place in its parent, not in the world.</summary>
    public bool isPositionLocal;

    /// <summary>
    /// Lets a vector sent with a request win over the marker. When false, the vector is ignored and
    /// the marker decides.
    /// </summary>
    public bool useOverrideVectorIfSupplied = true;
    /// <summary>
    /// Where a reset leads. Without this marker and without a usable vector, the part keeps its
    /// place.
    /// </summary>
    public SceneObject? defaultPosition;
    public SceneObject? deployPosition;
    public bool performScaleTransition;
    public Vector3 defaultScale = Vector3.One;
    public Vector3 deployScale = Vector3.One;

    /// <summary>Also shows and hides its widgets.</summary>
    public bool performActivationToggle;

    /// <summary>
    /// The state after a reset; a tween brings the opposite. With true, a tween sets the widgets'
    /// alpha to 0 and a reset sets it to 1.
    /// </summary>
    public bool defaultActivation = true;
    public Ease deployEase = Ease.OutBack;
    public Ease retractEase = Ease.OutBack;

    private static bool _MomentarilyPreventOtherTweens, isQuitting;

    /// <summary>While a dialog plays a presentation of its own, requests are dropped.</summary>
    public static bool MomentarilyPreventOtherTweens
    {
        get => _MomentarilyPreventOtherTweens;
        set => _MomentarilyPreventOtherTweens = value;
    }

    /// <summary>
    /// Null makes both Raise methods do nothing. Such requests are dropped, not queued, so a reset
    /// that falls into this time must be raised again or the parts stay away.
    /// </summary>
    private static HUDTweenManager? Manager =>
        isQuitting || _MomentarilyPreventOtherTweens || HUDTweenManager.Instance == null ? null : HUDTweenManager.Instance;

    public static void RaiseTween(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseTween(t, deployDuration, vector);

    public static void RaiseReset(HUDTweenType t, Vector2? vector = null) => Manager?.RaiseReset(t, retractDuration, vector);

    /// <summary>
    /// Tied to Awake and OnDestroy rather than to being enabled, so a part that is switched off in
    /// between still follows requests.
    /// </summary>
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

    /// <summary>
    /// Nothing sets this back: once the game is closing, no further request goes out.
    /// </summary>
    public override void OnApplicationQuit() => isQuitting = true;

    private void OnTween(HUDTweenType t, float duration, Vector2? vector)
    {
        if (t == type)
            Move(deployPosition, deployScale, !defaultActivation, deployEase, duration, vector);
    }

    private void OnReset(HUDTweenType t, float duration, Vector2? vector)
    {
        if (t == type)
            Move(defaultPosition, defaultScale, defaultActivation, retractEase, duration, vector);
    }

    private void Move(SceneObject? marker, Vector3 scale, bool isShown, Ease ease, float duration, Vector2? vector)
    {
        // Works through alpha, at once and without the duration, and includes inactive children.
        // The objects themselves stay active.
        if (performActivationToggle)
            foreach (var widget in Owner.GetAllInChildren<Widget>(true))
                widget.Alpha = isShown ? 1f : 0f;
        if (performScaleTransition)
            Tween.Scale(Owner, scale, duration).With(ease).InRealTime();
        if (!performPositionTransition)
            return;
        // The vector is a step from the present place, not a target: at (10, 0), a vector of (0,
        // -50) leads to (10, -50). The starting place is not remembered, so a reset by vector
        // needs the opposite step, (0, 50), to return.
        if (vector is { } by && useOverrideVectorIfSupplied)
            Tween.Position(Owner, Owner.LocalPosition + new Vector3(by, 0f), duration).With(ease).InRealTime();
        else if (marker != null && isPositionLocal)
            Tween.Position(Owner, marker.LocalPosition, duration).With(ease).InRealTime();
        else if (marker != null)
            Tween.WorldPosition(Owner, marker.Position, duration).With(ease).InRealTime();
    }
}
