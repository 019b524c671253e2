using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Lets the player choose a folder in the system's own window.</summary>
public static class FolderPicker
{
    private static readonly StrongBox<Action<string, Action<string>>?> Window = new();

    /// <summary>What really asks, beginning in a folder: the window's host, or a test. It may answer on any thread.</summary>
    public static Action<string, Action<string>>? Open
    {
        set => Window.Value = value;
    }

    public static bool IsThere => Window.Value != null;

    /// <summary>Calls back between two frames, unless the player chooses nothing.</summary>
    public static void Ask(string begin, Action<string> chosen) => Window.Value?.Invoke(begin, folder => App.Post(() => chosen(folder)));
}
