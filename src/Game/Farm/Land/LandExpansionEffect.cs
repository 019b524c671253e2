namespace Shopvane;

/// <summary>
/// A thin cloth over all plots and one ring around them. Each plot can be given a strength of its own; it is flat in its middle and
/// fades towards its neighbours.
/// </summary>
public abstract class LandExpansionEffect : Component
{
    /// <summary>So much of a plot's width is flat.</summary>
    public float Tightness = 0.8f;

    /// <summary>From the middle of an outermost plot to the cloth's edge, in plots.</summary>
    public float EdgeWidth = 0.5f;

    /// <summary>The strength that every plot begins with.</summary>
    protected byte _clearColor = 255;

    private readonly Dictionary<string, List<int>> _vertBuckets = [];

    /// <summary>Where four plots meet: the vertices whose mean it is.</summary>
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

    /// <summary>The area is given in cells; the far edges don't belong to it.</summary>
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

    /// <summary>Shows at the next <see cref="DoUpdate"/>. A plot outside the cloth changes nothing.</summary>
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
