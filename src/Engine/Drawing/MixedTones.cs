namespace Shopvane.Engine;

/// <summary>The three tones of a colour, in the form that vertices hold.</summary>
internal readonly record struct MixedTones(uint Light, uint Middle, uint Dark);
