namespace Shopvane;

/// <summary>The area that builders walk around at a construction site, where it differs from the building's own cells.</summary>
public class BuildingBox : Component
{
    /// <summary>The size along x and z.</summary>
    public Vector2 BoxSize;

    public Vector3 center;
}
