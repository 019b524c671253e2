namespace Shopvane;

/// <summary>A timed event, with what the HUD needs of it.</summary>
/// <param name="hudTemplate">Its part of the HUD.</param>
public record WQEvent(string hudTemplate, Func<bool> IsComplete);
