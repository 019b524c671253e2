namespace Shopvane;

/// <summary>Shows its panel for a moment whenever it appears, and then fades it out.</summary>
public class PassesBy : Component
{
    private const float FadeSeconds = 0.5f;

    public Panel panel;
    public float seconds = 3f;

    public override void OnEnable()
    {
        panel.alpha = 1f;
        Tween.Alpha(panel, 0f, FadeSeconds).After(seconds).InRealTime();
    }
}
