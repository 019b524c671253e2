namespace Shopvane;

/// <summary>Copies another object's pose relative to its parent, with the distance magnified.</summary>
public class WQTransformFollower : Component
{
    public SceneObject? srcTransform;
    public Vector3 magnification = Vector3.One;

    public override void LateUpdate()
    {
        if (srcTransform == null)
            return;
        Owner.LocalScale = srcTransform.LocalScale;
        Owner.LocalRotation = srcTransform.LocalRotation;
        Owner.LocalPosition = srcTransform.LocalPosition * magnification;
    }
}
