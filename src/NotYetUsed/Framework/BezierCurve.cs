namespace Shopvane;

/// <summary>Draws a smooth line that four points pull into shape.</summary>
public class BezierCurve : Renderer
{
    private const int SEGMENT_COUNT = 50;

    /// <summary>The line begins at the first and ends at the fourth; the two between pull at it.</summary>
    public SceneObject[] controlPoints = [];

    public float width = 6f;

    public static Vector3 CalculateCubicBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        var u = 1f - t;
        return u * u * u * p0 + 3f * u * u * t * p1 + 3f * u * t * t * p2 + t * t * t * p3;
    }

    protected override void Draw(DrawList list)
    {
        if (controlPoints.Length < 4)
            return;
        var from = PointAt(0f);
        for (var i = 1; i <= SEGMENT_COUNT; i++)
        {
            var to = PointAt(i / (float)SEGMENT_COUNT);
            var along = to - from;
            var side = along == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-along.Y, along.X)) * (width / 2f);
            list.Quad(Texture.White, from - side, from + side, to + side, to - side, Rect.Whole, color);
            from = to;
        }
    }

    private Vector2 PointAt(float t)
    {
        var point = CalculateCubicBezierPoint(t, Place(0), Place(1), Place(2), Place(3));
        return new Vector2(point.X, point.Y);
    }

    private Vector3 Place(int i) => Owner.ToLocal(controlPoints[i].Position);
}
