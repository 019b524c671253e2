namespace Shopvane.Engine;

/// <summary>An empty folder for the player's files, deleted when disposed. It has an outer folder, because the game also keeps files beside it.</summary>
public sealed class PlayerFolder : IDisposable
{
    private readonly string? before = Paths.Chosen.Value;
    private string inUse = "";

    public PlayerFolder() => Paths.Data = Path.Combine(Outer, "player");

    /// <summary>The outer folder: it holds the player's files, the backups beside them and whatever else a test puts there.</summary>
    public string Outer { get; } = Directory.CreateTempSubdirectory("shopvane-").FullName;

    /// <summary>Copies what would be left of a folder if the game were killed now: files that are still being written are left out.</summary>
    public static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith(".new", StringComparison.Ordinal)))
        {
            var place = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place);
        }
    }

    public void Dispose()
    {
        Paths.Chosen.Value = before;
        // A file that was being read or written may still need a moment.
        if (!SpinWait.SpinUntil(IsDeleted, TimeSpan.FromSeconds(10)))
            throw new IOException($"{inUse} stays in use");
    }

    private bool IsDeleted()
    {
        try
        {
            // Only Windows refuses to delete a file that is still open. This finds one everywhere, since nobody else may have such a file open.
            foreach (var file in Directory.EnumerateFiles(Outer, "*", SearchOption.AllDirectories))
            {
                inUse = file;
                using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None)) { }
            }
            Directory.Delete(Outer, recursive: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return !Directory.Exists(Outer);
        }
    }
}
