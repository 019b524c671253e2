namespace Shopvane;

/// <summary>The shadow of an object that leaves the ground: it moves and turns with the object, but stays on the ground.</summary>
public class ShadowController : Component
{
    public SceneObject? Target;

    /// <summary>Whether the shadow also grows and shrinks with the object.</summary>
    public bool MirrorScale;

    private Vector3 pos0, targetPos0, scale0;
    private Quaternion rot0, targetRot0;

    public override void Awake()
    {
        (pos0, rot0, scale0) = (Owner.LocalPosition, Owner.LocalRotation, Owner.LocalScale);
        if (Target != null)
            (targetPos0, targetRot0) = (Target.LocalPosition, Target.LocalRotation);
    }

    public override void LateUpdate()
    {
        if (Target == null)
            return;
        var way = Target.LocalPosition - targetPos0;
        Owner.LocalPosition = pos0 + way with { Y = 0f };
        Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Heading(Target.LocalRotation) - Heading(targetRot0)) * rot0;
        if (MirrorScale)
            Owner.LocalScale = scale0 * new Vector3(Target.LocalScale.X, Target.LocalScale.Z, 1f);
    }

    private static float Heading(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return MathF.Atan2(forward.X, forward.Z);
    }
}
