using System.Collections.Concurrent;

namespace Shopvane.Engine;

/// <summary>Writes whole files: a crash leaves the old one or the new one, never a part. Also hands out what the start has read in advance.</summary>
public static class AtomicFile
{
    /// <summary>How often a file that another program has open is tried again, and after how many milliseconds.</summary>
    private const int Tries = 10, Pause = 30;

    /// <summary>
    /// What was read in advance, by the paths of the files; null for one that is missing. Each content is used once, and dropped if its file is replaced or
    /// deleted first.
    /// </summary>
    private static readonly ConcurrentDictionary<string, byte[]?> Ahead = [];

    /// <summary>The files in folders that were listed in advance. Each list is used once.</summary>
    private static readonly ConcurrentDictionary<string, string[]> ListedAhead = [];

    /// <summary>Called before each disk operation, so that tests can make it fail there.</summary>
    internal static Action? Probe;

    public static void Write(string path, ReadOnlySpan<byte> bytes, bool onlyForThisUser = false) => Write(path, path + ".new", bytes, onlyForThisUser);

    /// <summary>For files that several programs may write at once, such as two starts of the game after a double click: one of them wins.</summary>
    public static void WriteShared(string path, ReadOnlySpan<byte> bytes) => Write(path, $"{path}.{Guid.NewGuid():N}", bytes);

    /// <param name="path">The file to replace.</param>
    /// <param name="temporary">Holds the new content until it is complete.</param>
    public static void Write(string path, string temporary, ReadOnlySpan<byte> bytes, bool onlyForThisUser = false)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (onlyForThisUser && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Probe?.Invoke();
        using (var file = new FileStream(temporary, options))
        {
            var half = bytes.Length / 2;
            file.Write(bytes[..half]);
            if (Probe is { } probe)
            {
                file.Flush();
                probe();
            }
            file.Write(bytes[half..]);
            file.Flush(flushToDisk: true);
        }
        Move(temporary, path);
    }

    /// <summary>Reads a file, if there is one, that will be needed soon, so that nobody has to wait for a slow disk then.</summary>
    public static void ReadAhead(string path)
    {
        try
        {
            Ahead[path] = File.ReadAllBytes(path);
        }
        catch (FileNotFoundException) when (!Paths.IsAway)
        {
            // The folder may only have been away for a moment, so whoever needs the file looks again.
        }
    }

    /// <summary>
    /// Notes if a file is missing, so that nobody has to ask a slow disk for it later. Only for files that the game can do without: they also count as missing
    /// if their folder is away just now.
    /// </summary>
    public static void LookAhead(string path)
    {
        if (!File.Exists(path))
            Ahead[path] = null;
    }

    /// <summary>Lists a folder that will be read soon.</summary>
    public static string[] ListAhead(string folder) => ListedAhead[folder] = Directory.GetFiles(folder);

    /// <summary>The paths of the files in a folder; none if there is no such folder. It doesn't say so while the disk only refuses to answer.</summary>
    public static string[] List(string folder)
    {
        try
        {
            return ListedAhead.TryRemove(folder, out var known) ? known : Directory.GetFiles(folder);
        }
        catch (DirectoryNotFoundException) when (!Paths.IsAway)
        {
            return [];
        }
    }

    /// <summary>Whether a file exists. Unlike <see cref="File.Exists"/>, this doesn't touch the disk if that is known in advance.</summary>
    public static bool Exists(string path) => Ahead.TryGetValue(path, out var known) ? known is not null : File.Exists(path);

    /// <summary>Reads a text; null if there is no such file. Unlike File.Exists, it doesn't say so while the disk only refuses to answer.</summary>
    public static string? ReadText(string path)
    {
        if (Ahead.TryGetValue(path, out var known) && known is null)
            return null;
        try
        {
            using var reader = new StreamReader(new MemoryStream(ReadBytes(path)));
            return reader.ReadToEnd();
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException && !Paths.IsAway)
        {
            return null;
        }
    }

    public static byte[] ReadBytes(string path) => Ahead.TryRemove(path, out var known) && known is not null ? known : File.ReadAllBytes(path);

    /// <summary>The copy keeps the time at which the source was written.</summary>
    public static void Copy(string source, string path)
    {
        Probe?.Invoke();
        File.Copy(source, path + ".new", overwrite: true);
        Move(path + ".new", path);
    }

    public static void Move(string source, string path)
    {
        Probe?.Invoke();
        Ahead.TryRemove(path, out _);
        Insist(() => File.Move(source, path, overwrite: true));
    }

    public static void Delete(string path)
    {
        Ahead.TryRemove(path, out _);
        Insist(() => File.Delete(path));
    }

    /// <summary>On Windows, nobody can replace or delete a file that is open, and virus scanners or backups open each new file for a moment.</summary>
    private static void Insist(Action change)
    {
        for (var left = OperatingSystem.IsWindows() ? Tries : 1; ; left--)
        {
            try
            {
                change();
                return;
            }
            catch (Exception e) when (left > 1 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(Pause);
            }
        }
    }
}
