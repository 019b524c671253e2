namespace Shopvane.Engine;

/// <summary>Calls a method by name on the components beside the player when the clip passes this moment.</summary>
/// <param name="Time">Seconds from the start of the clip.</param>
/// <param name="Method">Marked as callable.</param>
/// <param name="Argument">Turned into what the method takes.</param>
public sealed record ClipEvent(float Time, string Method, string? Argument = null);
