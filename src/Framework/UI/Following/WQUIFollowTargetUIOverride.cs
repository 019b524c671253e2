namespace Shopvane;

/// <summary>For an object in the world: replaces the usual offset of the interface that floats over it.</summary>
public class WQUIFollowTargetUIOverride : Component
{
    public int X;
    public int Y;
}
