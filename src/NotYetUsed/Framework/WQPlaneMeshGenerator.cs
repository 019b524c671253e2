namespace Shopvane;

/// <summary>Gives its object a flat square to draw on, two units wide, if it has no shape of its own.</summary>
public class WQPlaneMeshGenerator : Component
{
    public override void Awake()
    {
        if (Get<MeshRenderer>() is { mesh: null } renderer)
            renderer.mesh = CreatePlaneMesh();
    }

    /// <summary>A square whose picture is mirrored, as seen from the front.</summary>
    public static Mesh CreatePlaneMesh() => new()
    {
        vertices = [new(1f, 1f, 0f), new(1f, -1f, 0f), new(-1f, 1f, 0f), new(-1f, -1f, 0f)],
        uv = [new(0f, 1f), new(0f, 0f), new(1f, 1f), new(1f, 0f)],
        triangles = [0, 1, 2, 2, 1, 3],
    };
}
