namespace Shopvane;

/// <summary>Tells that a salesman has moved in, and leads to his bridge.</summary>
public class TrollMOTD : DialogMOTD
{
    private const string Bridge = "TrollBridge_01";

    /// <summary>Whatever else a new level has opened gives way to him.</summary>
    public override void OnClick() => OnTheFarm.Go(static () =>
    {
        if (SceneObject.FindActive(Bridge) is { } bridge && WQRtsCameraController.Instance is { } eye)
            eye.FocusAtClampedLocation(bridge.Position, eye.minPerspectiveDistance);
    });
}
