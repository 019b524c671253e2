using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Takes touches where a standing picture is seen, whichever way the camera looks.</summary>
public class PictureCollider : Collider
{
    public Prop? picture;

    /// <summary>How much of the picture's width and height takes touches, from its middle and its foot.</summary>
    public Vector2 share = Vector2.One;

    public override Bounds WorldBounds
    {
        get
        {
            if (picture == null)
                return new Bounds(Owner.Position, Vector3.Zero);
            var (size, below) = (Size(picture), Below(picture));
            return new Bounds(picture.Owner.Position + new Vector3(0f, (size.Y - below) / 2f, 0f), new Vector3(size.X, size.Y + below, 0f));
        }
    }

    public override float? Hit(Ray ray)
    {
        if (picture == null || !picture.Owner.ActiveInHierarchy || Camera.Main is not { } camera)
            return null;
        var turn = camera.Owner.Rotation;
        var foot = picture.Owner.Position;
        var slope = Vector3.Dot(ray.Direction, Vector3.Transform(Vector3.UnitZ, turn));
        if (slope < 1e-6f)
            return null;
        var distance = Vector3.Dot(foot - ray.Origin, Vector3.Transform(Vector3.UnitZ, turn)) / slope;
        var place = Vector3.Transform(ray.At(distance) - foot, Quaternion.Conjugate(turn));
        var size = Size(picture);
        return distance >= 0f && MathF.Abs(place.X) <= size.X / 2f && place.Y >= -Below(picture) && place.Y <= size.Y ? distance : null;
    }

    /// <summary>The height of what is drawn below the foot, such as the near half of a round place.</summary>
    private float Below(Prop shown) => shown.foot * share.Y * MathF.Abs(shown.Owner.WorldScale.Y);

    private Vector2 Size(Prop shown)
    {
        var scale = shown.Owner.WorldScale;
        return (shown.Size - new Vector2(0f, shown.foot)) * share * new Vector2(MathF.Abs(scale.X), MathF.Abs(scale.Y));
    }
}
