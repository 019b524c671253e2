using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane;

/// <summary>
/// One saved text in the player's folder. It is written beside the old file and then takes its place at once; a blob with
/// backups also keeps its last saves in two pairs of files, which are written in turn.
/// </summary>
public sealed partial class WQBlobIO(string fileName = "MarketRecord", bool isBackedUp = true) : IWQLocalBlobStorage
{
    public const string FILE_A_NAME_EXT = "_A";
    public const string FILE_B_NAME_EXT = "_B";

    private const int LargestText = 64 << 20;

    // Writes of one file keep the order in which they were asked for, also from the background.
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, long> Written = [];
    private static readonly StrongBox<long> LastTicket = new();

    /// <summary>A good copy that the disk did not let take the place of the damaged save: it is read from here.</summary>
    private byte[]? rescued;

    /// <summary>The disk refused a save: the player should know.</summary>
    public static event Action? WriteFailed;

    /// <summary>A backup took the place of a save: it may be older than what others know of.</summary>
    public static event Action? OnLocalBackupRestored;

    /// <summary>The JSON text.</summary>
    public string? Contents { get; set; }

    /// <summary>The zlib stream of the text.</summary>
    public byte[]? CompressedContents { get; set; }

    /// <summary>A read over several frames failed: the backups may help.</summary>
    public bool DecompresionException { get; private set; }

    private string Main => Path.Combine(Paths.Data, fileName);

    private string Temporary => Main + "_temp";

    private (string A, string B) Backups => (Main + FILE_A_NAME_EXT, Main + FILE_B_NAME_EXT);

    /// <summary>Outside of the game's own folder, for the day on which somebody clears that.</summary>
    private (string A, string B) FarBackups
    {
        get
        {
            var first = Path.Combine(Paths.Data, "..", DeviceInfo.Current.AppId + ".backup", fileName);
            return (first, first + FILE_B_NAME_EXT);
        }
    }

    /// <summary>Nothing was ever saved here.</summary>
    public bool IsNew() => !File.Exists(Main) && !(isBackedUp && (File.Exists(Backups.A) || File.Exists(Backups.B)));

    public bool IsValid() => IsValid(Main);

    /// <summary>Something was saved here, readable or not.</summary>
    public bool HoldsSomething() => IsValid(Main) || isBackedUp && (IsValid(Backups.A) || IsValid(Backups.B));

    public void ReadContentsFromLocalStorageImmediate(bool decompress)
    {
        Contents = null;
        CompressedContents = Read(true);
        if (decompress && CompressedContents != null)
            Contents = Decompress(CompressedContents);
    }

    /// <summary>Reads in the background. Afterwards there is a text, or <see cref="DecompresionException"/>, or neither when nothing was saved.</summary>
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
    /// <param name="onDone">Learns whether the disk took it.</param>
    public IEnumerator WriteContentsToLocalStorageCoroutine(Action<bool>? onDone = null)
    {
        var ticket = Interlocked.Increment(ref LastTicket.Value);
        var work = Task.Run(() => Write(ticket));
        for (var waiting = Background.Wait(work); waiting.MoveNext();)
            yield return null;
        if (work.Exception?.InnerException is { } error)
            Log.Exception(error, fileName);
        onDone?.Invoke(work.IsCompletedSuccessfully && work.Result);
    }

    public void DeleteBlobFromLocalStorage()
    {
        if (WQGameManager.CorruptBlobDetected)
            return;
        foreach (var file in AllFiles())
            File.Delete(file);
    }

    /// <summary>A component's part of a saved game, whichever of the game's objects holds it; null when there is none.</summary>
    public OrderedMap? ReadPartOf(string component)
    {
        try
        {
            ReadContentsFromLocalStorageImmediate(true);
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

    /// <summary>Whether what a server sent is a whole saved game, with something in it.</summary>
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

    /// <summary>
    /// A saved game has a world. Only who started from scratch has none, and then the save tells no time either.
    /// </summary>
    public static bool IsGame(OrderedMap? saved) => HasWorld(saved)
        || saved?.GetValueOrDefault("MetaData") is OrderedMap metaData && !saved.ContainsKey("entities") && !metaData.ContainsKey("TimeStamp");

    private static bool HasWorld(OrderedMap? saved) =>
        saved?.GetValueOrDefault("entities") is OrderedMap entities && entities.Values.Any(static group => group is List<object?> { Count: > 0 });

    public static string Decompress(byte[] compressedContents) => Encoding.UTF8.GetString(Zip.Decompress(compressedContents, LargestText));

    private IEnumerable<string> AllFiles() => [Main, Backups.A, Backups.B, FarBackups.A, FarBackups.B];

    private static bool IsValid(string file) => new FileInfo(file) is { Exists: true, Length: > 0 };

    private byte[]? Read(bool shouldRestore)
    {
        if (WQGameManager.CorruptBlobDetected)
            return null;
        MoveFolderAway();
        if (rescued is null && IsNew() && !File.Exists(Temporary))
            return null;
        if (rescued is null && !IsValid(Main) && shouldRestore)
            Restore();
        if (rescued != null)
            return rescued;
        return IsValid(Main) ? BlobScramble.Decode(File.ReadAllBytes(Main)) : null;
    }

    private bool Write(long ticket)
    {
        if (WQGameManager.CorruptBlobDetected)
            return false;
        CompressedContents ??= Zip.Compress(Encoding.UTF8.GetBytes(Contents ?? ""));
        var stored = BlobScramble.Encode(CompressedContents);
        lock (Gate)
        {
            // A later save was quicker.
            if (Written.GetValueOrDefault(Main) > ticket)
                return true;
            try
            {
                AtomicFile.Write(Main, Temporary, stored);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Exception(e, fileName);
                App.Post(static () => WriteFailed?.Invoke());
                return false;
            }
            Written[Main] = ticket;
            SaveBackup(Backups);
            SaveBackup(FarBackups);
            return true;
        }
    }
}
