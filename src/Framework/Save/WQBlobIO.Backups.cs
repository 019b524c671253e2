namespace Shopvane;

public sealed partial class WQBlobIO
{
    /// <summary>Puts the newest readable copy in the place of what is there; true when this blob can be read afterwards.</summary>
    public bool Restore()
    {
        if (ReadXP(Temporary) != null && TryReplaceMain(Temporary, true))
            return true;
        return isBackedUp ? RestoreFrom(Backups) || RestoreFrom(FarBackups) : ReadXP(Main) != null;
    }

    /// <summary>Reads the saved game, or the newest copy that can still be read: that takes its place. Null when there is none.</summary>
    public OrderedMap? ReadGame() => TryReadGame() ?? (HoldsSomething() && Restore() ? TryReadGame() : null);

    private OrderedMap? TryReadGame()
    {
        try
        {
            ReadContentsFromLocalStorageImmediate(true);
            return Json.ReadMap(Contents) is { } map && IsGame(map) ? map : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"{fileName} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Copies the present save beside itself, under a name that nothing overwrites. False when the disk refuses.</summary>
    public bool SetAside(string ending)
    {
        try
        {
            if (IsValid())
                AtomicFile.Copy(Main, Unused(ending));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} cannot be set aside: {e.Message}");
            return false;
        }
    }

    /// <summary>Moves files that hold no save out of the way.</summary>
    /// <param name="alsoUnreadable">Also those that the disk does not give: they may only be out of reach just now.</param>
    public void RemoveCorruptFiles(bool alsoUnreadable = false)
    {
        foreach (var file in isBackedUp ? AllFiles() : [Main])
        {
            if (!File.Exists(file) || (TryRead(file, out var map) ? IsGame(map) : !alsoUnreadable))
                continue;
            try
            {
                File.Move(file, file + ".corrupt", true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{Path.GetFileName(file)} cannot be moved away: {e.Message}");
            }
        }
    }

    /// <summary>Where a folder has the save's name, no save could ever be written.</summary>
    private void MoveFolderAway()
    {
        try
        {
            if (Directory.Exists(Main))
                Directory.Move(Main, Unused("folder"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The folder {fileName} is in the save's place: {e.Message}");
        }
    }

    private string Unused(string ending)
    {
        var path = $"{Main}.{ending}";
        for (var number = 2; Path.Exists(path); number++)
            path = $"{Main}.{ending}-{number}";
        return path;
    }

    /// <summary>Overwrites the older one of a pair.</summary>
    private void SaveBackup((string A, string B) pair)
    {
        if (!isBackedUp)
            return;
        var target = !IsValid(pair.A) ? pair.A
            : !IsValid(pair.B) ? pair.B
            : File.GetLastWriteTimeUtc(pair.A) < File.GetLastWriteTimeUtc(pair.B) ? pair.A : pair.B;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            AtomicFile.Copy(Main, target);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The backup of {fileName} failed: {e.Message}");
        }
    }

    /// <summary>The save with more experience wins, of equals the later one.</summary>
    private bool RestoreFrom((string A, string B) pair)
    {
        var (a, b) = (ReadXP(pair.A), ReadXP(pair.B));
        if (a is null && b is null)
            return false;
        var takesA = b is null || a != null && (a > b || a == b && File.GetLastWriteTimeUtc(pair.A) > File.GetLastWriteTimeUtc(pair.B));
        var chosen = takesA ? pair.A : pair.B;
        if (!TryReplaceMain(chosen, false))
            return false;
        Log.Info($"{fileName} was restored from {Path.GetFileName(chosen)}");
        App.Post(static () => OnLocalBackupRestored?.Invoke());
        return true;
    }

    private bool TryReplaceMain(string source, bool move)
    {
        try
        {
            if (move)
                AtomicFile.Move(source, Main);
            else
                AtomicFile.Copy(source, Main);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} cannot be restored from {Path.GetFileName(source)}: {e.Message}");
        }
        // A full disk, say. The player goes on all the same, and hears of it when the game is saved.
        try
        {
            rescued = BlobScramble.Decode(File.ReadAllBytes(source));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The experience that a file's save tells of; null for what is no complete save.</summary>
    private static long? ReadXP(string file)
    {
        if (!File.Exists(file) || !TryRead(file, out var map) || !IsGame(map))
            return null;
        if (map!.GetValueOrDefault("MetaData") is OrderedMap meta && meta.GetValueOrDefault("Details") is OrderedMap details)
            return details.GetValueOrDefault("xp") as long? ?? 0;
        return 0;
    }

    /// <summary>False when the disk does not give the file; null in it when it gives no JSON object.</summary>
    private static bool TryRead(string file, out OrderedMap? map)
    {
        map = null;
        try
        {
            map = Json.ReadMap(Decompress(BlobScramble.Decode(File.ReadAllBytes(file))));
            return true;
        }
        catch (InvalidDataException)
        {
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(file)} cannot be read: {e.Message}");
            return false;
        }
    }
}
