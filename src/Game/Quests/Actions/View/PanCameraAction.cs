namespace Shopvane;

/// <summary>Shows a plot, a thing or a place, beside which the view may stand. What is not there yet is waited for.</summary>
public class PanCameraAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float SameDistance = -1f;

    protected Vector3 Beside { get; } = new(GetFloat(data.param1), 0f, GetFloat(data.param2));

    /// <summary>0 keeps it.</summary>
    protected float Distance => GetFloat(Data.param3) is var zoom && zoom == SameDistance
        ? 0f
        : WQRtsCameraController.GetNonNormalizedDistance(Maths.Clamp01(zoom));

    public override void Start()
    {
        _hasStarted = true;
        var name = Data.param5 == "spawn" ? FTUEManager.objectThatSpawned : Data.param4;
        var place = string.IsNullOrEmpty(name) ? Vector3.Zero
            : LandExpansionManager.Instance.Alive()?.GetLandExpansion(name)?.position ?? GameActionUtils.FindInWorld(name)?.Position;
        if (place is { } found)
            GameActionUtils.PanCameraUninterrupted(found + Beside, Distance, () => _isComplete = true);
        else
            _hasStarted = false;
    }
}
