namespace Shopvane;

/// <summary>The view follows something that moves, for param5 seconds.</summary>
public class PanCameraMoveAction(WQProtoAction data) : PanCameraAction(data)
{
    private SceneObject? trackObject;
    private float passed;

    public override void Start()
    {
        trackObject = GameActionUtils.FindInWorld(Data.param4 ?? "");
        _hasStarted = trackObject != null || string.IsNullOrEmpty(Data.param4);
    }

    public override void Update()
    {
        passed += Clock.Delta;
        _isComplete = trackObject == null || passed >= GetFloat(Data.param5);
        if (trackObject != null)
            WQRtsCameraController.FocusCameraAt(trackObject.Position + Beside, Distance, null, 1f);
    }
}
