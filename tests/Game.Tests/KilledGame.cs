namespace Shopvane.Tests;

/// <summary>What a kill would leave on the disk, in a folder of its own.</summary>
internal sealed class KilledGame : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("shopvane-").FullName;

    /// <summary>The program ends here, whatever it would still have done, and starts again.</summary>
    public void Restart(GameDriver game)
    {
        var left = Path.Combine(folder, "player");
        Copy(Paths.Data, left);
        game.SaveAndRestart(playerFolder: left);
    }

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>A file that is still being written counts for nothing.</summary>
    public static void Copy(string folder, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(folder).Where(static file => !file.EndsWith(".new", StringComparison.Ordinal)))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        foreach (var inner in Directory.GetDirectories(folder))
            Copy(inner, Path.Combine(to, Path.GetFileName(inner)));
    }
}
