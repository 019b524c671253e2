using System.Numerics;

namespace Shopvane.Engine;

/// <summary>How much room widgets take.</summary>
public static class WidgetBounds
{
    /// <summary>The box around the bodies of all active widgets at and below an object, in another object's space.</summary>
    public static Bounds Of(SceneObject o, SceneObject space)
    {
        Bounds? all = null;
        foreach (var widget in o.GetAllInChildren<Widget>())
        {
            var matrix = widget.Owner.WorldMatrix;
            var body = widget.Body;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(body.X, body.Y), new(body.MaxX, body.Y), new(body.X, body.MaxY), new(body.MaxX, body.MaxY)])
            {
                var point = space.ToLocal(Vector3.Transform(new Vector3(corner, 0f), matrix));
                all = all?.Including(point) ?? new Bounds(point, Vector3.Zero);
            }
        }
        return all ?? new Bounds(space.ToLocal(o.Position), Vector3.Zero);
    }
}
