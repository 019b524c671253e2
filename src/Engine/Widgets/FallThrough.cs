namespace Shopvane.Engine;

/// <summary>Its object takes touches as any widget does, but the world's gestures begin on what lies behind it.</summary>
public class FallThrough : Component;
