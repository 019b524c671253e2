namespace Shopvane;

/// <summary>How the camera is kept inside the world.</summary>
public enum ClampType
{
    None = 0,

    /// <summary>The ground that it looks at stays within the world's edges.</summary>
    IsoWorld = 1,

    /// <summary>Within bounds set for the nearest and the farthest view.</summary>
    Manual = 2,
}
