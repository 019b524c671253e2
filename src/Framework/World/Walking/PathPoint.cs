namespace Shopvane;

/// <summary>A corner of the world's cells on which walkers step.</summary>
public class PathPoint
{
    public const int FLAT = 1, BUILDING_EDGE = 2, BUILDING_INSIDE = 20, NONWALKABLE = -1;

    private readonly PathPoint[][] _map;

    /// <summary>Raised by what stands beside it; only flat ground is raised, so it is 0 or 1.</summary>
    private int _shared;

    public PathPoint(int x, int z, int moveCost, PathPoint[][] map) => (X, Z, MoveCost, _map) = (x, z, moveCost, map);

    public int X { get; }

    public int Z { get; }

    /// <summary>Of a step onto it; below 0 nobody does.</summary>
    public int MoveCost { get; internal set; }

    /// <summary>From the start so far.</summary>
    public int GValue { get; private set; }

    /// <summary>With the least that is left to the goal.</summary>
    public int FValue { get; private set; }

    /// <summary>How many stand on the cell of which this is the lowest corner.</summary>
    internal int Things { get; set; }

    internal PathPoint? Parent { get; set; }

    /// <summary>The search that saw it last.</summary>
    internal int SeenBy { get; set; }

    public int GetManhattanDistance(PathPoint other) => Math.Abs(other.X - X) + Math.Abs(other.Z - Z);

    public void SetValue(int g, int h) => (GValue, FValue) = (g, g + h);

    /// <summary>Null beyond the border.</summary>
    public PathPoint? GetNeighbor(Direction direction) => direction switch
    {
        Direction.Upper => Z + 1 < _map[X].Length ? _map[X][Z + 1] : null,
        Direction.Lower => Z >= 1 ? _map[X][Z - 1] : null,
        Direction.Left => X >= 1 ? _map[X - 1][Z] : null,
        _ => X + 1 < _map.Length ? _map[X + 1][Z] : null,
    };

    internal void Raise()
    {
        if (MoveCost != FLAT)
            return;
        MoveCost = FLAT + BUILDING_EDGE;
        _shared++;
    }

    internal void Lower()
    {
        if (_shared > 0 && --_shared == 0)
            MoveCost = FLAT;
    }
}
