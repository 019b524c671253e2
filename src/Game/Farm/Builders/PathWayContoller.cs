namespace Shopvane;

/// <summary>Walks somebody along a fixed way of the scene.</summary>
public class PathWayContoller : Component
{
    private const float TurnSpeed = 10f;

    public SceneObject[] waypoint = [];

    /// <summary>Who walks, unless <see cref="StartWay"/> names somebody else.</summary>
    public SceneObject? controlobj;

    /// <summary>The walking speed in world units per second, despite its name.</summary>
    public float RotateSpeed = 150f;

    private readonly MoveController walker = new();

    public bool isWayMoveOver { get; private set; }

    public void StartWay(SceneObject? go = null)
    {
        controlobj = go ?? controlobj;
        if (controlobj != null)
            walker.InitWay(controlobj, waypoint, RotateSpeed, TurnSpeed, reverse: false);
    }

    public override void Update()
    {
        if (!walker.isWayMoveOver)
            isWayMoveOver |= walker.MoveWithWayPoint();
    }
}
