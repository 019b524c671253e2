namespace Shopvane;

/// <summary>The coloured tiles under an object that is being placed: green where the ground is free, red where it is not.</summary>
public class EntityFootprint : Component
{
    public Color ColorValid = new(0f, 1f, 0f, 0.4f);
    public Color ColorInvalid = new(1f, 0f, 0f, 0.4f);

    /// <summary>The number of cells over which it fades towards its border; 0 gives a sharp border.</summary>
    public int softEdge;

    private readonly List<bool> m_flagArray = [];
    private Vector3 _pos;

    /// <summary>The number of cells along the world's x.</summary>
    public int SizeX { get; private set; }

    /// <summary>The number of cells along the world's z.</summary>
    public int SizeY { get; private set; }

    /// <summary>Whether any tile was blocked when the colours were last set.</summary>
    public bool IsRequreRedraw() => m_flagArray.Contains(true);

    public void UpdateFootprint(Vector3 pos)
    {
        if (Vector3.DistanceSquared(pos, _pos) < 1e-10f)
            return;
        _pos = pos;
        Repaint();
    }

    /// <summary>Sets the size. If it is the same as before, nothing happens, so call the other overload as well.</summary>
    public void UpdateFootprint(Vector3 pos, int x, int y)
    {
        if (x == SizeX && y == SizeY)
            return;
        (_pos, SizeX, SizeY) = (pos, x, y);
        Rebuild();
    }

    private void Rebuild()
    {
        if (Get<MeshRenderer>() is not { } shown)
            return;
        var t = WQObstructionManager.tileSize;
        var half = new Vector3(t * SizeX, 0f, t * SizeY) / 2f;
        var (vertices, uv, triangles) = (new List<Vector3>(), new List<Vector2>(), new List<int>());
        for (var i = 0; i < SizeX; i++)
            for (var j = 0; j < SizeY; j++)
            {
                var a = vertices.Count;
                vertices.AddRange(
                    new Vector3(i, 0f, j) * t - half, new Vector3(i + 1, 0f, j) * t - half,
                    new Vector3(i + 1, 0f, j + 1) * t - half, new Vector3(i, 0f, j + 1) * t - half);
                uv.AddRange(new Vector2(0f, 0f), new Vector2(0f, 1f), new Vector2(1f, 1f), new Vector2(1f, 0f));
                triangles.AddRange(a, a + 3, a + 1, a + 3, a + 2, a + 1);
            }
        shown.mesh = new Mesh { vertices = [.. vertices], uv = [.. uv], triangles = [.. triangles] };
        Repaint();
    }

    private void Repaint()
    {
        if (Get<MeshRenderer>()?.mesh is not { } mesh || WQObstructionManager.Instance is not { } grid)
            return;
        var flags = grid.GetObstructedArea(_pos, SizeX, SizeY);
        m_flagArray.Clear();
        foreach (var flag in flags)
            m_flagArray.Add(flag);
        mesh.colors = new Color[mesh.vertices.Length];
        for (var i = 0; i < mesh.colors.Length; i++)
        {
            var color = m_flagArray[i / 4] ? ColorInvalid : ColorValid;
            mesh.colors[i] = color.WithAlpha(color.A * Strength(i / 4 / SizeY, i / 4 % SizeY));
        }
    }

    private float Strength(int x, int y) =>
        softEdge == 0 ? 1f : MathF.Min(1f, (1f + Math.Min(Math.Min(x, SizeX - 1 - x), Math.Min(y, SizeY - 1 - y))) / (1f + softEdge));
}
