namespace Shopvane;

/// <summary>Nearer to what is in the middle of the view, or farther away: from 0 to 1.</summary>
public class ZoomCameraAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        var distance = WQRtsCameraController.GetNonNormalizedDistance(Maths.Clamp01(GetFloat(Data.param1)));
        GameActionUtils.PanCameraUninterrupted(WQRtsCameraController.GetCameraFocus(Vector3.Zero), distance, () => _isComplete = true);
    }
}
