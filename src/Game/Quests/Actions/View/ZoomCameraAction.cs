namespace Shopvane;

/// <summary>Zooms to a distance from 0 to 1, around the middle of the view.</summary>
public class ZoomCameraAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        var distance = WQRtsCameraController.GetNonNormalizedDistance(Maths.Clamp01(GetFloat(Data.param1)));
        GameActionUtils.PanCameraUninterrupted(WQRtsCameraController.GetCameraFocus(Vector3.Zero), distance, () => _isComplete = true);
    }
}
