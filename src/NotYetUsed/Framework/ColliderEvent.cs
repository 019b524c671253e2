namespace Shopvane;

/// <summary>Tells each object that its trigger touches, if that has a <see cref="CollisionCallDelegate"/>.</summary>
public sealed class ColliderEvent : Component
{
    public override void OnTriggerEnter(Collider other) => other.Get<CollisionCallDelegate>()?.OnCollision();
}
