namespace Shopvane;

/// <summary>Walks an object along a list of points, one step a frame, and turns it to where it goes.</summary>
public sealed class MoveController
{
    private const float Near = 10f;

    private SceneObject? controlobj;
    private Vector3[] movepos = [];
    private float speedM, speedR;
    private int wayIndex;

    public bool isWayMoveOver { get; private set; } = true;

    /// <param name="go">The object that walks.</param>
    /// <param name="points">The points in their order.</param>
    /// <param name="speedm">World units per second.</param>
    /// <param name="speedr">The part of a turn that is made in a second.</param>
    /// <param name="reverse">Whether to walk from the last point to the first.</param>
    public void InitWay(SceneObject go, IEnumerable<SceneObject> points, float speedm, float speedr, bool reverse)
    {
        var way = points.Select(static point => point.Position);
        Begin(go, [.. reverse ? way.Reverse() : way], speedm, speedr);
    }

    /// <summary>Takes a way that <see cref="WalkableAreaController"/> has found, which begins with its goal.</summary>
    public void InitWay(SceneObject go, IReadOnlyList<Vector3> path, float speedm, float speedr) => Begin(go, dealWithPoint(path), speedm, speedr);

    /// <summary>Makes one step.</summary>
    /// <returns>Whether the end of the way is reached.</returns>
    public bool MoveWithWayPoint()
    {
        if (isWayMoveOver || controlobj == null || movepos.Length == 0)
            return true;
        var target = movepos[wayIndex];
        controlobj.Face(target, speedR);
        controlobj.Position = Maths.MoveTowards(controlobj.Position, target, speedM * Clock.Delta);
        if (Vector3.Distance(controlobj.Position, target) >= Near)
            return false;
        if (++wayIndex < movepos.Length)
            return false;
        controlobj.Position = target;
        return isWayMoveOver = true;
    }

    /// <summary>Keeps only the ends and the bends, in the order in which they are walked.</summary>
    internal static Vector3[] dealWithPoint(IReadOnlyList<Vector3> path) => path.Count < 2 ? [.. path] :
        [.. path.Where((point, i) => i == 0 || i == path.Count - 1 || Vector3.DistanceSquared(point - path[i - 1], path[i + 1] - point) >= 1e-10f).Reverse()];

    private void Begin(SceneObject go, Vector3[] way, float speedm, float speedr)
    {
        controlobj = go;
        movepos = way;
        speedM = speedm;
        speedR = speedr;
        wayIndex = 0;
        isWayMoveOver = false;
    }
}
