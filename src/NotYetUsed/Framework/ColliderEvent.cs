namespace Shopvane;

/// <summary>Tells whatever its trigger touches, if that wants to know.</summary>
public sealed class ColliderEvent : Component
{
    public override void OnTriggerEnter(Collider other) => other.Get<CollisionCallDelegate>()?.OnCollision();
}
