using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane;

/// <summary>
/// One saved text in the player's folder. It is written to another file, which then replaces the old one in a single step.
/// A blob with backups also keeps its last saves in two pairs of files, which are written in turn.
/// </summary>
public sealed partial class WQBlobIO(string fileName = "MarketRecord", bool isBackedUp = true) : IWQLocalBlobStorage
{
    public const string FILE_A_NAME_EXT = "_A";
    public const string FILE_B_NAME_EXT = "_B";

    private const int LargestText = 64 << 20;

    // Keeps the writes of one file in the order in which they were asked for, even from the background.
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, long> Written = [];
    private static readonly StrongBox<long> LastTicket = new();

    /// <summary>
    /// What each file holds, as last read or written in this run, so that nobody waits for a slow disk to compare the save with its copy elsewhere. Null for
    /// one that doesn't exist.
    /// </summary>
    private static readonly PerRun<ConcurrentDictionary<string, byte[]?>> OnDisk = new(static () => []);

    /// <summary>A good copy that couldn't be written over the damaged save. It is read from here instead.</summary>
    private byte[]? rescued;

    /// <summary>Raised when the disk refused a save, which the player should know.</summary>
    public static event Action? WriteFailed;

    /// <summary>Raised when a backup has replaced a save: it may be older than the copy elsewhere.</summary>
    public static event Action? OnLocalBackupRestored;

    /// <summary>The JSON text.</summary>
    public string? Contents { get; set; }

    /// <summary>The zlib stream of the text.</summary>
    public byte[]? CompressedContents { get; set; }

    /// <summary>Whether a read over several frames failed. The backups may help then.</summary>
    public bool DecompresionException { get; private set; }

    /// <summary>Whether <see cref="ReadGame"/> has found a saved game, but neither that nor a copy can be read.</summary>
    public bool IsLost { get; private set; }

    private string Main => Path.Combine(Paths.Data, fileName);

    private string Temporary => Main + "_temp";

    private (string A, string B) Backups => (Main + FILE_A_NAME_EXT, Main + FILE_B_NAME_EXT);

    /// <summary>Outside the game's own folder, in case somebody clears that.</summary>
    private (string A, string B) FarBackups
    {
        get
        {
            var first = Path.Combine(Paths.Data, "..", DeviceInfo.Current.AppId + ".backup", fileName);
            return (first, first + FILE_B_NAME_EXT);
        }
    }

    /// <summary>Whether nothing was ever saved here.</summary>
    /// <exception cref="IOException">The disk can't tell for the moment.</exception>
    public bool IsNew()
    {
        if (LengthOf(Main) is not null || isBackedUp && (LengthOf(Backups.A) ?? LengthOf(Backups.B)) is not null)
            return false;
        return Paths.IsAway ? throw new DirectoryNotFoundException($"{Paths.DataPath} is away") : true;
    }

    public bool IsValid() => IsValid(Main);

    /// <summary>Whether something was saved here, readable or not.</summary>
    public bool HoldsSomething() => IsValid(Main) || isBackedUp && (IsValid(Backups.A) || IsValid(Backups.B));

    public void ReadContentsFromLocalStorageImmediate(bool decompress)
    {
        Contents = null;
        CompressedContents = Read(shouldRestore: true);
        if (decompress && CompressedContents != null)
            Contents = Decompress(CompressedContents);
    }

    public bool TakeKnown()
    {
        if (!OnDisk.Value.TryGetValue(Main, out var written))
            return false;
        (Contents, CompressedContents) = (null, written);
        return true;
    }

    /// <summary>Reads in the background. Afterwards there is a text, or <see cref="DecompresionException"/> is true, or neither if nothing was saved.</summary>
    public IEnumerator ReadContentsFromLocalStorageCoroutine(bool decompress)
    {
        Contents = null;
        CompressedContents = null;
        DecompresionException = false;
        var work = Task.Run(() => ReadContentsFromLocalStorageImmediate(decompress));
        for (var waiting = Background.Wait(work); waiting.MoveNext();)
            yield return null;
        if (work.Exception?.InnerException is not { } error)
            yield break;
        Log.Warning($"{fileName} cannot be read: {error.Message}");
        DecompresionException = true;
    }

    /// <summary>False when the disk refused it.</summary>
    public bool WriteContentsToLocalStorageImmediate() => Write(Interlocked.Increment(ref LastTicket.Value));

    /// <summary>Compresses and writes in the background.</summary>
    /// <param name="onDone">Gets whether it was written.</param>
    public IEnumerator WriteContentsToLocalStorageCoroutine(Action<bool>? onDone = null)
    {
        var ticket = Interlocked.Increment(ref LastTicket.Value);
        var isWritten = false;
        var work = DiskQueue.Add(() => isWritten = Write(ticket));
        for (var waiting = Background.Wait(work); waiting.MoveNext();)
            yield return null;
        if (work.Exception?.InnerException is { } error)
            Log.Exception(error, fileName);
        onDone?.Invoke(isWritten);
    }

    public void DeleteBlobFromLocalStorage()
    {
        if (WQGameManager.CorruptBlobDetected)
            return;
        OnDisk.Value.TryRemove(Main, out _);
        foreach (var file in AllFiles())
            File.Delete(file);
    }

    /// <summary>A component's part of a saved game, whichever object holds it; null when there is none.</summary>
    public OrderedMap? ReadPartOf(string component)
    {
        try
        {
            ReadContentsFromLocalStorageImmediate(decompress: true);
            if (Json.ReadMap(Contents) is not { } root || QXUtil.GetDictionary(root, "entities") is not { } entities)
                return null;
            foreach (var record in QXUtil.GetList(entities, "static") ?? [])
                if (QXUtil.GetDictionary(record, "members") is { } members && QXUtil.GetDictionary(members, component) is { } part)
                    return part;
        }
        catch (Exception e) when (e is InvalidCastException or InvalidDataException or FormatException or IOException)
        {
            Log.Warning($"{fileName} has no {component}: {e.Message}");
        }
        return null;
    }

    /// <summary>Whether data from a server is a complete saved game, and not an empty one.</summary>
    public static bool IsWhole(byte[] compressedContents)
    {
        try
        {
            return HasWorld(Json.ReadMap(Decompress(compressedContents)));
        }
        catch (InvalidDataException e)
        {
            QxLog.Warning($"A saved game of {compressedContents.Length} bytes from a server is damaged: {e.Message}");
            return false;
        }
    }

    /// <summary>Whether this is a saved game. It has a world, unless the player has just started from scratch: then it has no time stamp either.</summary>
    public static bool IsGame(OrderedMap? saved) => HasWorld(saved)
        || saved?.GetValueOrDefault("MetaData") is OrderedMap metaData && !saved.ContainsKey("entities") && !metaData.ContainsKey("TimeStamp");

    public static string Decompress(byte[] compressedContents) => Encoding.UTF8.GetString(Zip.Decompress(compressedContents, LargestText));

    private static bool HasWorld(OrderedMap? saved) =>
        saved?.GetValueOrDefault("entities") is OrderedMap entities && entities.Values.Any(static group => group is List<object?> { Count: > 0 });

    private IEnumerable<string> AllFiles() => [Main, Backups.A, Backups.B, FarBackups.A, FarBackups.B];

    private static bool IsValid(string file) => LengthOf(file) > 0;

    /// <summary>Returns null if there is no such file. Unlike File.Exists, it doesn't say so when the disk only refuses to answer.</summary>
    private static long? LengthOf(string file)
    {
        try
        {
            return new FileInfo(file).Length;
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    private byte[]? Read(bool shouldRestore)
    {
        if (WQGameManager.CorruptBlobDetected)
            return null;
        DiskQueue.Finish();
        MoveFolderAway();
        if (rescued is null && IsNew() && !File.Exists(Temporary))
        {
            OnDisk.Value.TryAdd(Main, null);
            return null;
        }
        if (rescued is null && !IsValid(Main) && shouldRestore)
            Restore();
        // Only once: by the next time, the game may have been saved.
        (var copy, rescued) = (rescued, null);
        if (copy is not null || !IsValid(Main))
            return copy;
        var contents = BlobScramble.Decode(AtomicFile.ReadBytes(Main));
        // Something newer may have been written meanwhile.
        OnDisk.Value.TryAdd(Main, contents);
        return contents;
    }

    private bool Write(long ticket)
    {
        if (WQGameManager.CorruptBlobDetected)
            return false;
        CompressedContents ??= Zip.Compress(Encoding.UTF8.GetBytes(Contents ?? ""));
        var stored = BlobScramble.Encode(CompressedContents);
        lock (Gate)
        {
            try
            {
                // A later save has already been written.
                if (Written.GetValueOrDefault(Main) > ticket)
                    return true;
                // The player may have moved or deleted the folder meanwhile.
                Directory.CreateDirectory(Paths.Data);
                AtomicFile.Write(Main, Temporary, stored);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Exception(e, fileName);
                App.Post(static () => WriteFailed?.Invoke());
                return false;
            }
            Written[Main] = ticket;
            OnDisk.Value[Main] = CompressedContents;
            SaveBackup(Backups);
            SaveBackup(FarBackups);
            return true;
        }
    }
}
