namespace Shopvane;

/// <summary>Searches for ways, of which straight ones are better than winding ones.</summary>
public partial class WalkableAreaController
{
    private static readonly Direction[] Directions = [Direction.Upper, Direction.Lower, Direction.Left, Direction.Right];

    /// <summary>The points from which the search can go on. The next one is last.</summary>
    private readonly List<PathPoint> _openList = [];

    private int searches;

    /// <summary>Finds a way between two places of the world. It begins with the goal, and doesn't include the start. Null when there is none.</summary>
    public Vector3[]? SearchPath(Vector3 source, Vector3 destination)
    {
        var (from, to) = (Nearest(source), Nearest(destination));
        return SearchPath(from.X, from.Z, to.X, to.Z);
    }

    public Vector3[]? SearchPath(int srcX, int srcZ, int destX, int destZ)
    {
        if (_map is null)
            return null;
        searches++;
        _openList.Clear();
        var (start, goal) = (_map[srcX][srcZ], _map[destX][destZ]);
        Open(start, null, 0, goal);
        while (_openList.Count > 0)
        {
            var current = _openList[^1];
            _openList.RemoveAt(_openList.Count - 1);
            if (ReferenceEquals(current, goal))
                return WayTo(goal);
            foreach (var direction in Directions)
                if (current.GetNeighbor(direction) is { MoveCost: >= 0 } next
                    && next.SeenBy != searches
                    && !_nonThrough.Contains(GenKey(current.X, current.Z, next.X, next.Z)))
                    Open(next, current, current.GValue + (IsTurn(current, next) ? 1 : 0) + next.MoveCost, goal);
        }
        return null;
    }

    /// <summary>Whether nothing stands on the straight line between two places.</summary>
    public bool IsOpen(Vector3 from, Vector3 to)
    {
        if (_map is not { } map)
            return true;
        var steps = 1 + (int)(Vector3.Distance(from, to) / WQObstructionManager.tileSize * 2f);
        for (var i = 0; i <= steps; i++)
            if (IsTaken(map, Vector3.Lerp(from, to, i / (float)steps) / WQObstructionManager.tileSize))
                return false;
        return true;
    }

    /// <summary>Adds a point to the open ones. Of those with equal costs, the newest comes first.</summary>
    private void Open(PathPoint point, PathPoint? parent, int cost, PathPoint goal)
    {
        (point.SeenBy, point.Parent) = (searches, parent);
        point.SetValue(cost, point.GetManhattanDistance(goal));
        var (low, high) = (0, _openList.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (_openList[middle].FValue >= point.FValue)
                low = middle + 1;
            else
                high = middle;
        }
        _openList.Insert(low, point);
    }

    private static bool IsTurn(PathPoint current, PathPoint next) =>
        current.Parent is { } before && (current.X - before.X != next.X - current.X || current.Z - before.Z != next.Z - current.Z);

    private static Vector3[] WayTo(PathPoint goal)
    {
        var way = new List<Vector3>();
        for (var point = goal; point.Parent is { } parent; point = parent)
            way.Add(PositionOf(point));
        return [.. way];
    }

    private static bool IsTaken(PathPoint[][] map, Vector3 place)
    {
        var (x, z) = ((int)MathF.Floor(place.X) - WQObstructionManager.WORLD_MIN_EDGE_X, (int)MathF.Floor(place.Z) - WQObstructionManager.WORLD_MIN_EDGE_Y);
        return IsOnMap((x, z)) && map[x][z] is { Things: > 0 } or { MoveCost: PathPoint.NONWALKABLE };
    }

    private static (int X, int Z) Nearest(Vector3 place)
    {
        var size = (int)WQObstructionManager.tileSize;
        return (Math.Clamp((int)place.X / size - WQObstructionManager.WORLD_MIN_EDGE_X, 0, Width - 1),
            Math.Clamp((int)place.Z / size - WQObstructionManager.WORLD_MIN_EDGE_Y, 0, Height - 1));
    }
}
