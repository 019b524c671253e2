namespace Shopvane;

/// <summary>A part of a HUD that makes room when a dialog needs it, and comes back afterwards.</summary>
public abstract class MovingHudPart : Component
{
    public const float deployDuration = 0.5f;
    public const float retractDuration = 0.5f;

    public HUDTweenType type;
    public bool performPositionTransition = true;

    /// <summary>Whether the marker's local position is used, and not the one in the world.</summary>
    public bool isPositionLocal;

    public bool useOverrideVectorIfSupplied = true;
    public SceneObject? defaultPosition;
    public SceneObject? deployPosition;
    public bool performScaleTransition;
    public Vector3 defaultScale = Vector3.One;
    public Vector3 deployScale = Vector3.One;

    /// <summary>Whether its widgets are shown and hidden as well.</summary>
    public bool performActivationToggle;

    public bool defaultActivation = true;
    public Ease deployEase = Ease.OutBack;
    public Ease retractEase = Ease.OutBack;

    protected static bool isQuitting { get; private set; }

    public override void OnApplicationQuit() => isQuitting = true;

    protected void OnTween(HUDTweenType t, float duration, Vector2? vector)
    {
        if (t == type)
            Move(deployPosition, deployScale, !defaultActivation, deployEase, duration, vector);
    }

    protected void OnReset(HUDTweenType t, float duration, Vector2? vector)
    {
        if (t == type)
            Move(defaultPosition, defaultScale, defaultActivation, retractEase, duration, vector);
    }

    private void Move(SceneObject? marker, Vector3 scale, bool isShown, Ease ease, float duration, Vector2? vector)
    {
        if (performActivationToggle)
            UIHelper.SetWidgetsVisible(Owner, isShown);
        if (performScaleTransition)
            Tween.Scale(Owner, scale, duration).With(ease).InRealTime();
        if (!performPositionTransition)
            return;
        if (defaultPosition != null)
            Pointer.NoteSlide(Owner, defaultPosition, duration);
        if (vector is { } by && useOverrideVectorIfSupplied)
            Tween.Position(Owner, Owner.LocalPosition + new Vector3(by, 0f), duration).With(ease).InRealTime();
        else if (marker != null && isPositionLocal)
            Tween.Position(Owner, marker.LocalPosition, duration).With(ease).InRealTime();
        else if (marker != null)
            Tween.WorldPosition(Owner, marker.Position, duration).With(ease).InRealTime();
    }
}
