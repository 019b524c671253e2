namespace Shopvane;

/// <summary>Covers the whole screen with a colour that fades in or out.</summary>
public sealed class CameraFade : Component
{
    private const float TopDepth = 1000f;

    private static CameraFade? mInstance;

    private ColorBox overlay;
    private Color target = Color.Clear, step = Color.Clear;
    private double startsAt;
    private Action? onFadeFinish;

    public static CameraFade instance
    {
        get
        {
            if (mInstance == null)
                mInstance = new SceneObject("CameraFade") { Layer = "Fade" }.Add<CameraFade>();
            return mInstance;
        }
    }

    /// <param name="isFadeIn">True lets the colour fade away, false lets it appear and stay.</param>
    /// <param name="fadeDuration">Seconds that the fade takes. At 0 the colour is there at once, and the callback isn't called.</param>
    public static void StartAlphaFade(Color newScreenOverlayColor, bool isFadeIn, float fadeDuration, float fadeDelay = 0f, Action? OnFadeFinish = null) =>
        instance.Begin(newScreenOverlayColor, isFadeIn, fadeDuration, fadeDelay, OnFadeFinish);

    public static void SetScreenOverlayColor(Color newScreenOverlayColor) => instance.overlay.color = newScreenOverlayColor;

    public override void Awake()
    {
        var camera = Owner.Add<Camera>();
        camera.SetDepth(TopDepth);
        camera.bothSides = true;
        camera.takesTouches = false;
        overlay = new SceneObject("Overlay", Owner) { LocalScale = new Vector3(1000f, 2.1f, 1f) }.Add<ColorBox>();
        overlay.color = Color.Clear;
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(mInstance, this))
            mInstance = null;
    }

    public override void Update()
    {
        if (Clock.Time < startsAt || overlay.color == target)
            return;
        if (MathF.Abs(overlay.color.A - target.A) > MathF.Abs(step.A) * Clock.Delta)
        {
            overlay.color = overlay.color.WithAlpha(overlay.color.A + step.A * Clock.Delta);
            return;
        }
        overlay.color = target;
        var action = onFadeFinish;
        onFadeFinish = null;
        action?.Invoke();
    }

    private void Begin(Color color, bool isFadeIn, float duration, float delay, Action? then)
    {
        if (duration <= 0f)
        {
            overlay.color = target = color;
            return;
        }
        onFadeFinish = then;
        startsAt = Clock.Time + delay;
        var clear = color.WithAlpha(0f);
        (overlay.color, target) = isFadeIn ? (color, clear) : (clear, color);
        step = Color.Clear.WithAlpha((target.A - overlay.color.A) / duration);
    }
}
