using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Lets the player choose a folder in the system's own window.</summary>
public static class FolderPicker
{
    private static readonly StrongBox<Action<string, Action<string>>?> Window = new();

    /// <summary>Shows the system's window, beginning in a folder. Set by the window's host or a test; it may answer on any thread.</summary>
    public static Action<string, Action<string>>? OpenWith
    {
        set => Window.Value = value;
    }

    public static bool IsThere => Window.Value != null;

    /// <summary>Calls back between two frames, unless the player cancels.</summary>
    public static void Ask(string begin, Action<string> chosen) => Window.Value?.Invoke(begin, folder => App.Post(() => chosen(folder)));
}
