using System.Numerics;

namespace Shopvane.Engine;

/// <summary>One of the layers that a path or a shore is made of.</summary>
[Authored]
public sealed class GroundBand
{
    /// <summary>Across the line, in the same measure as the lines; 0 fills the inside.</summary>
    public float width;

    /// <summary>A picture that repeats; without one a plain colour.</summary>
    public string sprite = "";

    public Color color = Color.White;

    /// <summary>How the picture flows, in its own sizes a second.</summary>
    public Vector2 flow;
}
