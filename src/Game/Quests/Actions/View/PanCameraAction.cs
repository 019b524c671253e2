namespace Shopvane;

/// <summary>Moves the view to a plot, an object or a position, or to a point beside it. Waits for what doesn't exist yet.</summary>
public class PanCameraAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float SameDistance = -1f;

    protected Vector3 Beside { get; } = new(GetFloat(data.param1), 0f, GetFloat(data.param2));

    /// <summary>The camera's distance; 0 keeps the present one.</summary>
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
