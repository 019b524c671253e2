namespace Shopvane;

/// <summary>Where an object stands, and how large it is, on screens of one shape.</summary>
[Authored]
public class RatioScreen
{
    /// <summary>The shape: 16:9, 4:3 or 2:1.</summary>
    public Vector2 ratio;

    public Vector3 pos;
    public Vector3 scale = Vector3.One;
}
