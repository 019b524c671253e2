namespace Shopvane.Engine;

/// <summary>
/// Marks what floats over the world: bubbles, flying coins and rewards are drawn above all that stands,
/// each as one thing with all below it.
/// </summary>
public sealed class Floats : Component;
