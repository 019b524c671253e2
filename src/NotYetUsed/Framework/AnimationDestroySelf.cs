namespace Shopvane;

/// <summary>Lets a clip destroy its object.</summary>
public sealed class AnimationDestroySelf : Component
{
    [Callable]
    public void DestroySelf() => Destroy(Owner);
}
