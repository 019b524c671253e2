namespace Shopvane;

/// <summary>An element of the market's HUD that makes room for dialogs. Whoever opens or closes one asks here.</summary>
public class MarketHudTween : Component
{
    private const float MoveSeconds = 0.5f;

    private static bool isQuitting;

    private Vector3 home;

    public HUDTweenType type;

    /// <summary>Where it goes, seen from its place.</summary>
    public Vector2 away;

    public Ease deployEase = Ease.InBack;
    public Ease retractEase = Ease.OutBack;

    /// <param name="vector">Moves by this way instead of the element's own.</param>
    public static void RaiseTween(HUDTweenType t, Vector2? vector = null) => Ask(t, true, vector);

    public static void RaiseReset(HUDTweenType t, Vector2? vector = null) => Ask(t, false, vector);

    public override void Awake() => home = Owner.LocalPosition;

    public override void Start() => MarketHUDTweenManager.Moves += Move;

    public override void OnDestroy() => MarketHUDTweenManager.Moves -= Move;

    public override void OnApplicationQuit() => isQuitting = true;

    private static void Ask(HUDTweenType t, bool isOut, Vector2? vector)
    {
        if (!isQuitting && MarketHUDTweenManager.Instance != null)
            MarketHUDTweenManager.Instance.AddAction(t, isOut, MoveSeconds, vector);
    }

    private void Move(HUDTweenType group, bool isOut, float duration, Vector2? vector)
    {
        if (group == type)
            Tween.Position(Owner, isOut ? home + new Vector3(vector ?? away, 0f) : home, duration).With(isOut ? deployEase : retractEase).InRealTime();
    }
}
