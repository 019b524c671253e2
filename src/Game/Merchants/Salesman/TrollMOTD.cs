namespace Shopvane;

/// <summary>Tells that a salesman has moved in, and leads to his bridge.</summary>
public class TrollMOTD : DialogMOTD
{
    private const string Bridge = "TrollBridge_01";

    /// <summary>Closes all open dialogs, and leads the player to the bridge.</summary>
    public override void OnClick() => OnTheFarm.Go(static () =>
    {
        if (SceneObject.FindActive(Bridge) is { } bridge && WQRtsCameraController.Instance is { } eye)
            eye.FocusAtClampedLocation(bridge.Position, eye.minPerspectiveDistance);
    });
}
