namespace Shopvane;

public sealed partial class WQBlobIO
{
    /// <summary>Replaces the save with its newest readable copy. True when this blob can be read afterwards.</summary>
    public bool Restore()
    {
        if (ReadXP(Temporary) != null && TryReplaceMain(Temporary, move: true))
            return true;
        return isBackedUp ? RestoreFrom(Backups) || RestoreFrom(FarBackups) : ReadXP(Main) != null;
    }

    /// <summary>Reads the saved game, or else the newest readable copy, which then takes its place. Null when there is none.</summary>
    /// <exception cref="IOException">The save or its folder is out of reach, perhaps only for the moment, as on a network that is just coming back.</exception>
    /// <exception cref="UnauthorizedAccessException">The save and its copies belong to another user.</exception>
    public OrderedMap? ReadGame()
    {
        Exception? refusal = null;
        var game = TryReadGame(ref refusal) ?? (HoldsSomething() && Restore() ? TryReadGame(ref refusal) : null);
        if (game is null && (refusal is not null || Paths.IsAway))
            throw refusal as UnauthorizedAccessException ?? (Exception)new IOException($"{fileName} is out of reach");
        IsLost = game is null && HoldsSomething();
        return game;
    }

    /// <summary>Copies the current save to a name that nothing overwrites. False when the disk refuses.</summary>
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

    /// <summary>Moves files that hold no save out of the way. Those that the disk can't read stay: they may only be out of reach for the moment.</summary>
    public void RemoveCorruptFiles()
    {
        foreach (var file in isBackedUp ? AllFiles() : [Main])
        {
            if (!File.Exists(file) || !TryRead(file, out var map) || IsGame(map))
                continue;
            try
            {
                OnDisk.Value.TryRemove(file, out _);
                File.Move(file, file + ".corrupt", overwrite: true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{Path.GetFileName(file)} cannot be moved away: {e.Message}");
            }
        }
    }

    private OrderedMap? TryReadGame(ref Exception? refusal)
    {
        try
        {
            ReadContentsFromLocalStorageImmediate(decompress: true);
            return Json.ReadMap(Contents) is { } map && IsGame(map) ? map : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"{fileName} cannot be read: {e.Message}");
            if (e is not InvalidDataException)
                refusal = e;
            return null;
        }
    }

    /// <summary>Renames a folder that has the name of the save, because it would prevent all saving.</summary>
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

    /// <summary>Copies the save over the older file of a pair.</summary>
    private void SaveBackup((string A, string B) pair)
    {
        if (!isBackedUp)
            return;
        try
        {
            var target = !IsValid(pair.A) ? pair.A
                : !IsValid(pair.B) ? pair.B
                : File.GetLastWriteTimeUtc(pair.A) < File.GetLastWriteTimeUtc(pair.B) ? pair.A : pair.B;
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            AtomicFile.Copy(Main, target);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The backup of {fileName} failed: {e.Message}");
        }
    }

    /// <summary>Restores the file with more experience, or the later one if both have the same.</summary>
    private bool RestoreFrom((string A, string B) pair)
    {
        var (a, b) = (ReadXP(pair.A), ReadXP(pair.B));
        if (a is null && b is null)
            return false;
        var takesA = b is null || a != null && (a > b || a == b && File.GetLastWriteTimeUtc(pair.A) > File.GetLastWriteTimeUtc(pair.B));
        var chosen = takesA ? pair.A : pair.B;
        if (!TryReplaceMain(chosen, move: false))
            return false;
        Log.Info($"{fileName} was restored from {Path.GetFileName(chosen)}");
        App.Post(static () => OnLocalBackupRestored?.Invoke());
        return true;
    }

    private bool TryReplaceMain(string source, bool move)
    {
        OnDisk.Value.TryRemove(Main, out _);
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
        // The disk may be full. The player can go on all the same, and is told when the game is saved.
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

    /// <summary>The experience in a saved file; null if it isn't a complete save.</summary>
    private static long? ReadXP(string file)
    {
        if (!File.Exists(file) || !TryRead(file, out var map) || !IsGame(map))
            return null;
        if (map!.GetValueOrDefault("MetaData") is OrderedMap meta && meta.GetValueOrDefault("Details") is OrderedMap details)
            return details.GetValueOrDefault("xp") as long? ?? 0;
        return 0;
    }

    /// <summary>False when the disk can't read the file. The map is null if the file holds no JSON object.</summary>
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
