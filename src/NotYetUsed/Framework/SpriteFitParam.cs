namespace Shopvane;

/// <summary>A picture's place in one language, and how much larger it is there.</summary>
[Authored]
public class SpriteFitParam
{
    public float scale = 1f;
    public Vector3 position;
}
