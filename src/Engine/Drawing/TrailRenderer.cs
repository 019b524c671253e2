using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A band that its object draws behind itself while it moves.</summary>
public class TrailRenderer : Renderer
{
    /// <summary>How long the band remembers the way, in seconds.</summary>
    public float time = 0.4f;

    /// <summary>The width in the world at the object and at the far end.</summary>
    public float startWidth = 0.03f;
    public float endWidth;

    public Color endColor = Color.White.WithAlpha(0f);

    private readonly List<(Vector3 Place, double Time)> way = [];
    private readonly List<Vector3> points = [];

    public void Clear() => way.Clear();

    public override void OnEnable() => Clear();

    public override void LateUpdate()
    {
        var now = Clock.Time;
        var old = 0;
        while (old < way.Count && now - way[old].Time > time)
            old++;
        way.RemoveRange(0, old);
        var place = Owner.Position;
        if (way.Count == 0 || way[^1].Place != place)
            way.Add((place, now));
    }

    protected internal override void Draw(DrawList list)
    {
        points.Clear();
        for (var i = way.Count - 1; i >= 0; i--)
            points.Add(way[i].Place);
        if (points.Count > 1)
            list.Band(material?.Texture ?? Texture.White, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points), (startWidth, endWidth), color, endColor);
    }
}
