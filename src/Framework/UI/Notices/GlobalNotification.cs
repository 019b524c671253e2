namespace Shopvane;

/// <summary>The banner by which the server tells everybody something: it runs in from the right, rests in the middle, and leaves.</summary>
public class GlobalNotification : Component
{
    public Label? InfoText;
    public Widget? Background;

    /// <summary>What moves.</summary>
    public SceneObject? Root;

    /// <summary>UI units a second.</summary>
    public float Speed = 300f;

    /// <summary>From the lower edge of the screen to its middle.</summary>
    private const float LowGap = 34f;

    private float pos_y, pauseTime;
    private Routine? running;

    public static GlobalNotification? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Awake() => pos_y = Root.Alive()?.LocalPosition.Y ?? 0f;

    /// <summary>Like all notices, below an open window rather than over its title.</summary>
    private float Height => WQUIManager.Instance?.HasOpenWindow == true ? LowGap - Screen.UnitHeight / 2f - Owner.LocalPosition.Y : pos_y;

    /// <summary>A new message takes the place of one that still runs.</summary>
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
