namespace Shopvane;

/// <summary>Blurs what is behind its window.</summary>
public class DepthOfField : Component
{
    private const float FocusSeconds = 0.3f;

    public float BlurAmount = 1f;

    private Backdrop? blur;

    public override void Start()
    {
        var scrim = Get<WQDialog>()!.dialogScrim!;
        // Just behind the colour that dims the background.
        blur = new SceneObject("Blur", scrim) { LocalPosition = new Vector3(0f, 0f, -9.98f), Layer = scrim.Layer }.Add<Backdrop>();
        blur.Alpha = 0f;
        Tween.Alpha(blur, BlurAmount, FocusSeconds).InRealTime();
    }

    [Callable]
    public void OnDialogClosing()
    {
        if (blur.Alive() is { } shown)
            Tween.Alpha(shown, 0f, FocusSeconds).InRealTime();
    }
}
