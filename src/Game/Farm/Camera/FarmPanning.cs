namespace Shopvane;

/// <summary>Lets the player move the camera in ordinary play and on visits, where the world's objects get the gestures first.</summary>
public class FarmPanning : Component
{
    private bool isOurs;

    public override void OnEnable() => WQTouchManager.Gesture += Pan;

    public override void OnDisable() => WQTouchManager.Gesture -= Pan;

    private void Pan(WQGestureEvent gesture)
    {
        if (gesture is not (WQDragEvent or WQPinchEvent or WQFingerDownEvent))
            return;
        // A gesture that began on the interface or in another state is not meant for the camera.
        if (gesture.Phase is GesturePhase.Begin or GesturePhase.None)
            isOurs = WQGameStateManager.Instance?.CurrentState is PlayState or VisitState && WQTouchManager.Instance is { ProcessInput: true }
                && !WQTouchManager.IsOnInterface(Pointer.Pressed ?? Pointer.Hovered);
        if (isOurs)
            WQRtsCameraController.Instance?.HandleGesture(gesture);
    }
}
