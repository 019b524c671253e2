namespace Shopvane;

/// <summary>Shows a short film. Who closes it before its end gets nothing.</summary>
public class VideoScreen : Component
{
    public const float Seconds = 6f;

    public Slider progress;

    private Action? reward;
    private float seen;

    public void Play(Action watched) => reward = watched;

    public override void Update()
    {
        if (reward is not { } earned)
            return;
        seen += Clock.UnscaledDelta;
        progress.Value = Math.Min(1f, seen / Seconds);
        if (seen < Seconds)
            return;
        OnClose();
        earned();
    }

    [Callable]
    public void OnClose()
    {
        reward = null;
        WQUIManager.Instance?.CloseDialog(Owner);
    }
}
