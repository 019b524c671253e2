namespace Shopvane;

/// <summary>Lets code hear that a <see cref="ColliderEvent"/> has touched this object.</summary>
public sealed class CollisionCallDelegate : Component
{
    public delegate void OnActivate(CollisionCallDelegate sender);

    public OnActivate? OnActivateMethod;

    public void OnCollision() => OnActivateMethod?.Invoke(this);
}
