namespace Shopvane.Engine;

/// <summary>Calls a method by name on the components beside the player when the clip passes this moment.</summary>
/// <param name="Time">Seconds from the start of the clip.</param>
/// <param name="Method">The method's name. It must be marked as callable.</param>
/// <param name="Argument">Converted to the type that the method takes.</param>
public sealed record ClipEvent(float Time, string Method, string? Argument = null);
