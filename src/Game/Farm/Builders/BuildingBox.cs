namespace Shopvane;

/// <summary>The room that a builder leaves to a construction site, where that is not the building's own cells.</summary>
public class BuildingBox : Component
{
    /// <summary>Along x and z.</summary>
    public Vector2 BoxSize;

    public Vector3 center;
}
