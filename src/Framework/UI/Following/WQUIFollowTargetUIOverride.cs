namespace Shopvane;

/// <summary>On a thing in the world: where the interface floats over it, in place of the usual offset.</summary>
public class WQUIFollowTargetUIOverride : Component
{
    public int X;
    public int Y;
}
