namespace Shopvane;

/// <summary>
/// A mesh over all plots and one ring around them. Each plot can be given an opacity of its own, which is even in its middle and fades towards its neighbours.
/// </summary>
public abstract class LandExpansionEffect : Component
{
    /// <summary>The part of a plot's width where the opacity is even.</summary>
    public float Tightness = 0.8f;

    /// <summary>How far the mesh reaches from the middle of an outermost plot, in plots.</summary>
    public float EdgeWidth = 0.5f;

    /// <summary>The opacity that every plot begins with, from 0 to 255.</summary>
    protected byte _clearColor = 255;

    private readonly Dictionary<string, List<int>> _vertBuckets = [];

    /// <summary>For each point where four plots meet: the four vertices around it. Its opacity is their mean.</summary>
    private readonly List<int[]> _cornerRefs = [];

    private byte[] alphas = [];
    private bool isPainted;

    public Mesh _mesh { get; private set; } = new();

    public void Setup()
    {
        CreateMesh(
            Math.Min(WQObstructionManager.WORLD_MIN_EDGE_X, LandExpansionManager.WORLD_MIN_EDGE_X),
            Math.Min(WQObstructionManager.WORLD_MIN_EDGE_Y, LandExpansionManager.WORLD_MIN_EDGE_Y),
            Math.Max(WQObstructionManager.WORLD_MAX_EDGE_X, LandExpansionManager.WORLD_MAX_EDGE_X),
            Math.Max(WQObstructionManager.WORLD_MAX_EDGE_Y, LandExpansionManager.WORLD_MAX_EDGE_Y),
            LandExpansionManager._cellsPerTile,
            WQObstructionManager.tileSize);
        if (Get<MeshRenderer>() is { } shown)
            shown.mesh = _mesh;
    }

    /// <summary>Builds the mesh over an area that is given in cells, without its far edges.</summary>
    internal void CreateMesh(int xMin, int yMin, int xMax, int yMax, int cells, float tileSize)
    {
        _vertBuckets.Clear();
        _cornerRefs.Clear();
        var (xLo, xHi, yLo, yHi) = (Down(xMin) - 1, Up(xMax), Down(yMin) - 1, Up(yMax));
        var rows = 2 * (yHi - yLo + 1);
        var (vertices, triangles) = (new List<Vector3>(), new List<int>());
        for (var x = xLo; x <= xHi; x++)
            foreach (var left in (ReadOnlySpan<bool>)[true, false])
                for (var y = yLo; y <= yHi; y++)
                    foreach (var bottom in (ReadOnlySpan<bool>)[true, false])
                    {
                        GetVertBucket(x, y).Add(vertices.Count);
                        vertices.Add(new Vector3(Side(x, left, left ? xLo : xHi), 0f, Side(y, bottom, bottom ? yLo : yHi)) * tileSize * cells);
                    }
        var corner = vertices.Count;
        for (var x = xLo; x < xHi; x++)
            for (var y = yLo; y < yHi; y++)
            {
                foreach (var (plotX, plotY) in (ReadOnlySpan<(int, int)>)[(x, y), (x + 1, y), (x, y + 1), (x + 1, y + 1)])
                    GetVertBucket(plotX, plotY).Add(vertices.Count);
                vertices.Add(new Vector3(x + 1, 0f, y + 1) * tileSize * cells);
            }
        for (var column = 0; column < 2 * (xHi - xLo + 1) - 1; column++)
            for (var row = 0; row < rows - 1; row++)
            {
                var (here, next) = (column * rows + row, (column + 1) * rows + row);
                if (column % 2 == 0 || row % 2 == 0)
                {
                    triangles.AddRange(here, here + 1, next, next, here + 1, next + 1);
                    continue;
                }
                _cornerRefs.Add([here, here + 1, next + 1, next]);
                triangles.AddRange(here, here + 1, corner, here + 1, next + 1, corner, next + 1, next, corner, next, here, corner);
                corner++;
            }
        _mesh = new Mesh
        {
            vertices = [.. vertices], triangles = [.. triangles],
            uv = [.. vertices.Select(static v => new Vector2(v.X - v.Z, (v.X + v.Z) * 0.5f))],
        };
        alphas = new byte[vertices.Count];
        Array.Fill(alphas, _clearColor);
        isPainted = true;
        DoUpdate();

        int Down(int cell) => cell / cells - (cell % cells != 0 ? 1 : 0);

        int Up(int cell) => cell / cells + (cell % cells != 0 ? 1 : 0);

        float Side(int plot, bool isLow, int outermost) => plot + 0.5f + (plot == outermost ? EdgeWidth : Tightness / 2f) * (isLow ? -1f : 1f);
    }

    /// <summary>Sets a plot's opacity, which shows at the next <see cref="DoUpdate"/>. A plot outside the mesh changes nothing.</summary>
    public void PaintVerts(string key, byte color)
    {
        if (!_vertBuckets.TryGetValue(key, out var own))
            return;
        var firstCorner = alphas.Length - _cornerRefs.Count;
        foreach (var i in own)
            if (i < firstCorner)
                alphas[i] = color;
        foreach (var i in own)
            if (i >= firstCorner)
                alphas[i] = Mean(_cornerRefs[i - firstCorner]);
        isPainted = true;
    }

    protected void DoUpdate()
    {
        if (!isPainted)
            return;
        isPainted = false;
        _mesh.colors = Array.ConvertAll(alphas, static alpha => Color.White with { A = alpha / 255f });
    }

    private byte Mean(int[] around) => (byte)((alphas[around[0]] + alphas[around[1]] + alphas[around[2]] + alphas[around[3]]) / 4);

    private List<int> GetVertBucket(int x, int y)
    {
        var key = LandExpansionManager.BuildKey(x, y);
        return _vertBuckets.TryGetValue(key, out var bucket) ? bucket : _vertBuckets[key] = [];
    }
}
