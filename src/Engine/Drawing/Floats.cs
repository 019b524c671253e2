namespace Shopvane.Engine;

/// <summary>Marks what floats over the world: bubbles, flying coins and rewards are drawn above all that stands.</summary>
public sealed class Floats : Component;
