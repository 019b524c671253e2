/*
 * Tests rays and gives bounds for a box that may be turned and scaled. Both WorldBounds and Hit
 * work through Space, which follows either the object's matrix or, for facesCamera, the main
 * camera's rotation. Without a main camera the object's matrix is used.
 */
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A box in its object's space; on interfaces a flat one that takes touches.</summary>
public class BoxCollider : Collider
{
    public Vector3 center;
    public Vector3 size = new(1f, 1f, 0f);

    /// <summary>Whether it stands as figures are drawn: upright before the camera, whichever way its object looks.</summary>
    public bool facesCamera;

    private Matrix4x4 Space => facesCamera && Camera.Main is { } camera
        ? Matrix4x4.CreateScale(Owner.WorldScale) * Matrix4x4.CreateFromQuaternion(camera.Owner.Rotation) * Matrix4x4.CreateTranslation(Owner.Position)
        : Owner.WorldMatrix;

    public override Bounds WorldBounds
    {
        get
        {
            var matrix = Space;
            var first = Vector3.Transform(center - size / 2f, matrix);
            var bounds = new Bounds(first, Vector3.Zero);
            // The bits of i choose the signs of a corner: 5 gives +x, -y, +z. Corner 0 is the
            // first point above.
            for (var i = 1; i < 8; i++)
                bounds = bounds.Including(Vector3.Transform(center + size / 2f * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1), matrix));
            return bounds;
        }
    }

    public override float? Hit(Ray ray)
    {
        // A scale of zero on an axis leaves no inverse, so such a box can't be hit.
        if (!Matrix4x4.Invert(Space, out var inverse))
            return null;
        var from = Vector3.Transform(ray.Origin, inverse) - center;
        // Left at its transformed length, so that distances in the box's space equal those along
        // the world ray.
        var way = Vector3.TransformNormal(ray.Direction, inverse);
        // Starting at 0 drops boxes behind the ray and gives 0 for a ray that begins inside.
        float near = 0f, far = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            var half = size[axis] / 2f;
            if (MathF.Abs(way[axis]) < 1e-9f)
            {
                if (MathF.Abs(from[axis]) > half)
                    return null;
                continue;
            }
            var a = (-half - from[axis]) / way[axis];
            var b = (half - from[axis]) / way[axis];
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        // Equality counts, or a box of no depth could not be hit from the front.
        return near <= far ? near : null;
    }
}
