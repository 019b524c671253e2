namespace Shopvane;

/// <summary>Lets a clip end what it moved.</summary>
public sealed class AnimationDestroySelf : Component
{
    [Callable]
    public void DestroySelf() => Destroy(Owner);
}
