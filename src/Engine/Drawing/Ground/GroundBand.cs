using System.Numerics;

namespace Shopvane.Engine;

/// <summary>One of the layers that a path or a shore is made of.</summary>
[Authored]
public sealed class GroundBand
{
    /// <summary>The width across the line, in the unit of the lines; 0 fills the area inside.</summary>
    public float width;

    /// <summary>A picture that repeats; empty for a plain colour.</summary>
    public string sprite = "";

    public Color color = Color.White;

    /// <summary>How fast the picture flows, in picture sizes per second.</summary>
    public Vector2 flow;
}
