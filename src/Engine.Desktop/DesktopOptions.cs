namespace Shopvane.Engine.Desktop;

/// <summary>How the program was started.</summary>
public sealed record DesktopOptions(string Title, int Width = 1280, int Height = 720);
