/*
 * Forwards to the object's own Add, but accepts only colliders with a parameterless constructor.
 */
namespace Shopvane;

public static class WQPhysicsHelper
{
    public static T AddCollider<T>(SceneObject target) where T : Collider, new() => target.Add<T>();
}
