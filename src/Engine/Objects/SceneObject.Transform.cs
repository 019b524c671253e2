using System.Numerics;

namespace Shopvane.Engine;

public sealed partial class SceneObject
{
    public Vector3 LocalPosition { get; set; }

    public Quaternion LocalRotation { get; set; } = Quaternion.Identity;

    /// <summary>For sprites, pictures and labels this is the size of their body in UI units.</summary>
    public Vector3 LocalScale { get; set; } = Vector3.One;

    /// <summary>Degrees about Z, then X, then Y; read back in [0, 360).</summary>
    public Vector3 LocalEuler
    {
        get => Maths.ToEuler(LocalRotation);
        set => LocalRotation = Maths.FromEuler(value);
    }

    public Vector3 Euler
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Parent is null ? LocalPosition : Parent.ToWorld(LocalPosition);
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? LocalRotation : Quaternion.Normalize(Parent.Rotation * LocalRotation);
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>The product of all scales up to the root, axis by axis.</summary>
    public Vector3 WorldScale
    {
        get => Parent is null ? LocalScale : Parent.WorldScale * LocalScale;
        set => LocalScale = Parent is null ? value : Divide(value, Parent.WorldScale);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>The matrix from this object's space into the world.</summary>
    public Matrix4x4 WorldMatrix => Parent is null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    private Matrix4x4 LocalMatrix
    {
        get
        {
            var matrix = LocalRotation.IsIdentity ? Matrix4x4.Identity : Matrix4x4.CreateFromQuaternion(LocalRotation);
            var s = LocalScale;
            matrix.M11 *= s.X;
            matrix.M12 *= s.X;
            matrix.M13 *= s.X;
            matrix.M21 *= s.Y;
            matrix.M22 *= s.Y;
            matrix.M23 *= s.Y;
            matrix.M31 *= s.Z;
            matrix.M32 *= s.Z;
            matrix.M33 *= s.Z;
            matrix.Translation = LocalPosition;
            return matrix;
        }
    }

    /// <summary>From this object's space into the world.</summary>
    public Vector3 ToWorld(Vector3 point)
    {
        for (var o = this; o is not null; o = o.Parent)
        {
            point *= o.LocalScale;
            if (!o.LocalRotation.IsIdentity)
                point = Vector3.Transform(point, o.LocalRotation);
            point += o.LocalPosition;
        }
        return point;
    }

    /// <summary>From the world into this object's space. An axis of scale 0 gives 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        if (Parent is not null)
            point = Parent.ToLocal(point);
        point -= LocalPosition;
        if (!LocalRotation.IsIdentity)
            point = Vector3.Transform(point, Quaternion.Conjugate(LocalRotation));
        return Divide(point, LocalScale);
    }

    /// <summary>The matrix from this object's space to the space that the parent's matrix leads to.</summary>
    internal Matrix4x4 MatrixIn(in Matrix4x4 parent)
    {
        if (!LocalRotation.IsIdentity)
            return LocalMatrix * parent;
        var (place, scale) = (LocalPosition, LocalScale);
        return new Matrix4x4
        {
            X = parent.X * scale.X,
            Y = parent.Y * scale.Y,
            Z = parent.Z * scale.Z,
            W = parent.X * place.X + parent.Y * place.Y + parent.Z * place.Z + parent.W,
        };
    }

    private static Vector3 Divide(Vector3 a, Vector3 b) => new(
        b.X == 0f ? 0f : a.X / b.X,
        b.Y == 0f ? 0f : a.Y / b.Y,
        b.Z == 0f ? 0f : a.Z / b.Z);
}
