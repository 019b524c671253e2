namespace Shopvane.Engine;

/// <summary>
/// Marks a thing that stands in the world: it is drawn as one, with all below it, above the ground,
/// and over everything whose foot is farther away.
/// </summary>
public sealed class Stands : Component
{
    /// <summary>How far the foot lies above the object's own place.</summary>
    public float foot;
}
