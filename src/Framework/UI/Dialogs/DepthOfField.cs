namespace Shopvane;

/// <summary>What lies behind its window is out of focus.</summary>
public class DepthOfField : Component
{
    private const float FocusSeconds = 0.3f;

    public float BlurAmount = 1f;

    private Backdrop? blur;

    public override void Start()
    {
        var scrim = Get<WQDialog>()!.dialogScrim!;
        // Just behind what dims.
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
