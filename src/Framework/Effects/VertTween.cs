namespace Shopvane;

/// <summary>
/// Unfolds a picture from its lower edge. One curve is its height over time, the other how
/// wide its middle is; its upper and lower edge always keep their width.
/// </summary>
public class VertTween : Component
{
    /// <summary>Rows and columns of the mesh that bends; even numbers from 2 on.</summary>
    public int meshH = 4, meshW = 4;

    /// <summary>The picture's size in UI units.</summary>
    public int imgH = 4, imgW = 4;

    public Curve wCurve = new(CurveShape.Linear, (0f, 1f));
    public Curve hCurve = new(CurveShape.Linear, (0f, 0f), (1f, 1f));
    public float duration = 1f;

    /// <summary>Whether it unfolds as soon as it is shown.</summary>
    public bool playsAtOnce;

    private readonly Mesh mesh = new();
    private MeshRenderer? ren;
    private float time;
    private bool isPlaying;

    private int HalfW => meshW / 2;

    public override void Awake()
    {
        (meshH, meshW) = (Math.Max(2, meshH / 2 * 2), Math.Max(2, meshW / 2 * 2));
        SetSize(imgW, imgH);
        CreatMesh();
        ren = Owner.GetOrAdd<MeshRenderer>();
        ren.mesh = mesh;
    }

    public override void OnEnable()
    {
        if (playsAtOnce)
            PlayTween();
    }

    public void SetSize(int imageW, int imageH)
    {
        (imgW, imgH) = (imageW, imageH);
        Owner.LocalScale = new Vector3(imageW / (float)meshW, imageH / (float)meshH, 1f);
    }

    /// <param name="timeProportion">The point at which it begins, as a share of the whole; below 0 it waits first.</param>
    public void PlayTween(float timeProportion = 0f)
    {
        Owner.Active = true;
        (time, isPlaying) = (duration * timeProportion, true);
        UpdateCurve();
    }

    /// <summary>Hides the picture. When it is shown again, it is at this point.</summary>
    public void StopTween(float timeProportion)
    {
        (time, isPlaying) = (duration * timeProportion, false);
        UpdateCurve();
        Owner.Active = false;
    }

    public override void Update()
    {
        if (!isPlaying)
            return;
        time += Clock.Delta;
        if (time > duration)
            (time, isPlaying) = (duration, false);
        UpdateCurve();
    }

    private void CreatMesh()
    {
        var line = meshW + 1;
        mesh.vertices = new Vector3[line * (meshH + 1)];
        mesh.uv = new Vector2[mesh.vertices.Length];
        mesh.triangles = new int[meshW * meshH * 6];
        for (var i = 0; i < mesh.vertices.Length; i++)
            mesh.uv[i] = new Vector2(i % line / (float)meshW, i / line / (float)meshH);
        for (var i = 0; i < meshW * meshH; i++)
        {
            var v = i / meshW * line + i % meshW;
            ReadOnlySpan<int> cell = [v, v + line, v + line + 1, v, v + line + 1, v + 1];
            cell.CopyTo(mesh.triangles.AsSpan(i * 6));
        }
        UpdateCurve();
    }

    private void UpdateCurve()
    {
        var t = duration > 0f ? MathF.Max(time / duration, 0f) : 1f;
        var (height, waist) = (hCurve.At(t), 2f * wCurve.At(t) - 1f);
        for (int row = 0, i = 0; row <= meshH; row++)
        {
            var d = row / (float)meshH;
            var width = (1f - d) * (1f - d) + 2f * d * (1f - d) * waist + d * d;
            for (var column = 0; column <= meshW; column++, i++)
                // The unfolded picture is centred on its object.
                mesh.vertices[i] = new Vector3((column - HalfW) * width, height * row - meshH / 2f, 0f);
        }
    }
}
