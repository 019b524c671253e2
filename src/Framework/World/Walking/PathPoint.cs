namespace Shopvane;

/// <summary>A corner of the world's cells. Walkers go from one to the next.</summary>
public class PathPoint
{
    public const int FLAT = 1, BUILDING_EDGE = 2, BUILDING_INSIDE = 20, NONWALKABLE = -1;

    private readonly PathPoint[][] _map;

    /// <summary>Whether something beside it has raised its cost. Only flat ground is raised, so this is 0 or 1.</summary>
    private int _shared;

    public PathPoint(int x, int z, int moveCost, PathPoint[][] map) => (X, Z, MoveCost, _map) = (x, z, moveCost, map);

    public int X { get; }

    public int Z { get; }

    /// <summary>The cost of a step onto it; below 0 nobody can step there.</summary>
    public int MoveCost { get; internal set; }

    /// <summary>The cost of the way from the start to here.</summary>
    public int GValue { get; private set; }

    /// <summary>The least cost of a way to the goal that leads through here.</summary>
    public int FValue { get; private set; }

    /// <summary>The number of objects on the cell of which this is the lowest corner.</summary>
    internal int Things { get; set; }

    internal PathPoint? Parent { get; set; }

    /// <summary>The number of the last search that has reached it.</summary>
    internal int SeenBy { get; set; }

    public int GetManhattanDistance(PathPoint other) => Math.Abs(other.X - X) + Math.Abs(other.Z - Z);

    public void SetValue(int g, int h) => (GValue, FValue) = (g, g + h);

    /// <summary>Null beyond the map's border.</summary>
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
