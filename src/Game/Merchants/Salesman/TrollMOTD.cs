namespace Shopvane;

/// <summary>Tells that a salesman has moved in, and leads to his bridge.</summary>
public class TrollMOTD : DialogMOTD
{
    private const string Bridge = "TrollBridge_01";

    public override void OnClick()
    {
        if (SceneObject.FindActive(Bridge) is { } bridge && WQRtsCameraController.Instance is { } eye)
            eye.FocusAtClampedLocation(bridge.Position, eye.minPerspectiveDistance);
        base.OnClick();
    }
}
