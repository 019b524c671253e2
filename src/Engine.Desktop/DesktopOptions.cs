namespace Shopvane.Engine.Desktop;

/// <summary>How the program was started.</summary>
public sealed record DesktopOptions(string Title, int Width = 1280, int Height = 720)
{
    /// <summary>Fills the window until there is a picture.</summary>
    public Color Background { get; init; } = Color.Black;

    /// <summary>A picture for the window's title and for the desktop's list of windows.</summary>
    public Stream? Icon { get; init; }
}
