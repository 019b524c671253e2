namespace Shopvane.Engine;

/// <summary>The game did not do what a step of a journey expects.</summary>
public sealed class JourneyException(string message) : Exception(message);
