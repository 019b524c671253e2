using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Where the player's files lie. Tests name a folder of their own.</summary>
public static class Paths
{
    /// <summary>The error codes of Windows, Linux and macOS for a file that another program has locked.</summary>
    private static readonly int[] Locked = [unchecked((int)0x80070020), 11, 35];

    internal static readonly StrongBox<string?> Chosen = new();

    /// <summary>The folders that were last created and claimed.</summary>
    private static readonly StrongBox<string?> Created = new(), Claimed = new();

    /// <summary>Saves, settings and caches; created at the first use. Later uses don't touch the disk, so that no frame waits for a slow network.</summary>
    public static string Data
    {
        get
        {
            if (Created.Value != DataPath)
                Directory.CreateDirectory(DataPath);
            return Created.Value = DataPath;
        }
        set => Chosen.Value = value;
    }

    /// <summary>The same folder, without a look at the disk, which may be out of reach.</summary>
    public static string DataPath => Chosen.Value ??= Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Shopvane");

    /// <summary>
    /// Whether the player's folder has gone since it was claimed, as on a network that is away for a moment. It counts as gone, too, if the game has made a new
    /// one in its place.
    /// </summary>
    public static bool IsAway => Claimed.Value == DataPath && !File.Exists(LockOf(DataPath));

    /// <summary>Locks a folder against other running copies of the game until disposed; null when one already uses it.</summary>
    public static IDisposable? Claim(string folder)
    {
        try
        {
            var claim = new FileStream(LockOf(folder), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            Claimed.Value = folder;
            return claim;
        }
        catch (IOException e) when (Locked.Contains(e.HResult))
        {
            return null;
        }
    }

    private static string LockOf(string folder) => Path.Combine(folder, "in-use");
}
