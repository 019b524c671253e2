namespace Shopvane;

/// <summary>Something that the player can drag about, such as a point that pulls at a <see cref="BezierCurve"/>.</summary>
public class BallMove : Component
{
    public Action? RebuildCurve { get; set; }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        Owner.LocalPosition += new Vector3(delta, 0f);
        RebuildCurve?.Invoke();
    }
}
