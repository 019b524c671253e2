namespace Shopvane.Engine.Desktop;

/// <summary>The program cannot run on this computer; the message is for the player.</summary>
public sealed class DesktopException(string message) : Exception(message);
