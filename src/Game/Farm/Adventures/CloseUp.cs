namespace Shopvane;

/// <summary>On windows around something of the farm: the camera goes there, the HUD makes room, and both come back when the window closes.</summary>
public class CloseUp : Component
{
    private Vector3 focus;
    private float distance;

    private static WQRtsCameraController? Eye => Camera.Main?.Get<WQRtsCameraController>();

    public override void Start()
    {
        HUDTween.RaiseTween(HUDTweenType.disperse);
        Vignette.PushState(Owner);
    }

    public void LookAt(Vector3 place, float fromHere)
    {
        if (Eye is not { } eye)
            return;
        (focus, distance) = (eye.GetCameraFocus(Vector3.Zero), eye.GetPerspectiveDistance());
        eye.FocusAtLocation(place, fromHere, 1f, true, null, false);
    }

    [Callable]
    public void OnDialogClosing()
    {
        HUDTween.RaiseReset(HUDTweenType.disperse);
        Vignette.PopState(Owner);
        if (distance > 0f)
            Eye?.FocusAtClampedLocation(focus, distance);
    }
}
