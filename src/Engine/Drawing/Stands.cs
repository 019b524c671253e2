using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Marks a thing that stands in the world. It is drawn together with all its children,
/// above the ground and over everything whose foot is farther away.
/// </summary>
public sealed class Stands : Component
{
    /// <summary>How far the foot lies above the object's own place.</summary>
    public float foot;

    /// <summary>Where it stood when all of it lay beside the screen, and the frame in which that is checked again.</summary>
    internal (Matrix4x4 Place, int Until) Aside;
}
