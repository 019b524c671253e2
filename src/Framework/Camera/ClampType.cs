namespace Shopvane;

/// <summary>How the camera is kept inside the world.</summary>
public enum ClampType
{
    None = 0,

    /// <summary>Keeps the point that the camera looks at within the world's edges.</summary>
    IsoWorld = 1,

    /// <summary>Keeps the camera within bounds that are set for the nearest and the farthest view.</summary>
    Manual = 2,
}
