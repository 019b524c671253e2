namespace Shopvane;

/// <summary>On windows around something of the farm: the camera moves there, the HUD makes room, and both return when the window closes.</summary>
public class CloseUp : Component
{
    /// <summary>How long the camera travels. If the next window opens while it is still on its way back, it returns to the same place afterwards.</summary>
    private const float Seconds = 1f;

    /// <summary>Whether the screen grows darker towards its edges.</summary>
    public bool darkens = true;

    private static readonly PerRun<(Vector3 Focus, float Distance, double Until)> wayBack = new(static () => default);

    private Vector3 focus;
    private float distance;

    private static WQRtsCameraController? Eye => Camera.Main?.Get<WQRtsCameraController>();

    public override void Start()
    {
        HUDTween.RaiseTween(HUDTweenType.disperse);
        if (darkens)
            Vignette.PushState(Owner);
    }

    public void LookAt(Vector3 place, float fromHere)
    {
        if (Eye is not { } eye)
            return;
        // A player who was led here from afar stays here afterwards.
        var isFar = Camera.Main!.WorldToViewport(place) is not { X: > 0f and < 1f, Y: > 0f and < 1f };
        if (Clock.RealTime < wayBack.Value.Until)
            (focus, distance) = (wayBack.Value.Focus, wayBack.Value.Distance);
        else
            (focus, distance) = (isFar ? place : WQRtsCameraController.GetCameraFocus(Vector3.Zero), eye.GetPerspectiveDistance());
        eye.FocusAtLocation(place, fromHere, Seconds, interruptCurrentTween: true, null, clamped: false);
    }

    [Callable]
    public void OnDialogClosing()
    {
        Vignette.PopState(Owner);
        if (distance == 0f)
            return;
        wayBack.Value = (focus, distance, Clock.RealTime + Seconds);
        Eye?.FocusAtClampedLocation(focus, distance);
    }
}
