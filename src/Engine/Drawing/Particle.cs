using System.Numerics;

namespace Shopvane.Engine;

/// <summary>One living particle. Its place is in the world, or relative to the object when the system takes its particles along.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>Seconds.</summary>
    public float Age, Life;

    public float Size;

    /// <summary>Radians, and radians a second.</summary>
    public float Turn, Spin;

    public Color Color;

    /// <summary>Which of the system's pictures it shows.</summary>
    public int Picture;
}
