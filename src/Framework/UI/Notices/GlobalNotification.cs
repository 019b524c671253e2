namespace Shopvane;

/// <summary>The banner for what the server tells everybody: it comes in from the right, rests in the middle, and leaves.</summary>
public class GlobalNotification : Component
{
    public Label? InfoText;
    public Widget? Background;

    /// <summary>The object that moves.</summary>
    public SceneObject? Root;

    /// <summary>In UI units per second.</summary>
    public float Speed = 300f;

    /// <summary>The distance from the lower edge of the screen to the banner's middle, while a window is open.</summary>
    private const float LowGap = 34f;

    private float pos_y, pauseTime;
    private Routine? running;

    public static GlobalNotification? instance { get; private set; }

    /// <summary>The banner's height. Like all notices it is below an open window, and not over its title.</summary>
    private float Height => WQUIManager.Instance?.HasOpenWindow == true ? LowGap - Screen.UnitHeight / 2f - Owner.LocalPosition.Y : pos_y;

    public override void Attached() => instance = this;

    public override void Awake() => pos_y = Root.Alive()?.LocalPosition.Y ?? 0f;

    /// <summary>Shows a message. It replaces one that is still running.</summary>
    public void ShowNotification(string message, int fontSize, int pauseTime)
    {
        if (InfoText.Alive() is not { } label || Root.Alive() is not { } root)
            return;
        this.pauseTime = pauseTime;
        if (label.Get<WQLabelFit>() is { } fit)
            fit.DesiredFontSize = fontSize;
        label.Owner.LocalScale = new Vector3(fontSize);
        label.Text = message;
        running?.Stop();
        running = StartRoutine(Run(root));
    }

    private IEnumerator Run(SceneObject root)
    {
        yield return null;
        var away = Screen.UnitWidth / 2f + (Background.Alive()?.Owner.LocalScale.X ?? 0f);
        root.LocalPosition = new Vector3(away, Height, 0f);
        for (; root.LocalPosition.X > 0f; Step())
            yield return null;
        root.LocalPosition = new Vector3(0f, Height, 0f);
        yield return Wait.Seconds(pauseTime);
        for (; root.LocalPosition.X > -away; Step())
            yield return null;

        void Step() => root.LocalPosition = new Vector3(root.LocalPosition.X - Speed * Clock.Delta, Height, 0f);
    }
}
