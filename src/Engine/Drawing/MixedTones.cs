namespace Shopvane.Engine;

/// <summary>Three tones as vertices carry them.</summary>
internal readonly record struct MixedTones(uint Light, uint Middle, uint Dark);
