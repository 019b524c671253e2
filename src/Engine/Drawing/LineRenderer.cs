using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A line through points of the world.</summary>
public class LineRenderer : Renderer
{
    /// <summary>The width in the world at its start and its end.</summary>
    public float startWidth = 1f;
    public float endWidth = 1f;

    public Color endColor = Color.White;

    [Runtime]
    public List<Vector3> points = [];

    protected internal override void Draw(DrawList list)
    {
        if (points.Count > 1)
            list.Band(material?.Texture ?? Texture.White, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points), (startWidth, endWidth), color, endColor);
    }
}
