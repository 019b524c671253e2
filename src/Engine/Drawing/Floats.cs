namespace Shopvane.Engine;

/// <summary>
/// Marks what floats over the world, such as bubbles, flying coins and rewards. It is drawn
/// above everything that stands there, together with all its children.
/// </summary>
public sealed class Floats : Component;
