using System.Text;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What a stand-in remembers, in a file of its own. Only for the game's thread; the file is written in the background.</summary>
public sealed class ServiceMemory
{
    private const float SecondsToNextTry = 5f;

    /// <summary>Memories that have changed in this frame. However often one did, it is written once.</summary>
    private static readonly HashSet<ServiceMemory> Changed = [];

    /// <summary>The texts of all files by their paths, changes included, so that no frame waits for a slow disk; null if they couldn't be read.</summary>
    private static readonly PerRun<Task<Dictionary<string, string>?>> Texts = new(ReadAll);

    private readonly string file;

    /// <summary>Whether the file will be written again, because the disk has refused it.</summary>
    private bool isTryPlanned;

    /// <summary>Whether the disk has refused to read the file. It isn't overwritten then: it may be readable again at the next start.</summary>
    private bool isOutOfReach;

    static ServiceMemory() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Finish();

    /// <param name="name">Becomes part of the file's name: text from outside has to be made safe first.</param>
    /// <exception cref="UnauthorizedAccessException">The file belongs to another user. Nothing would be remembered until the player knows that.</exception>
    public ServiceMemory(string name)
    {
        file = Path.Combine(Folder, name + ".json");
        WriteChanged();
        Content = Read();
    }

    private static string Folder => Path.Combine(Paths.Data, "services");

    public OrderedMap Content { get; set; }

    /// <summary>Begins to read all files in the background.</summary>
    public static void ReadAhead() => _ = Texts.Value;

    /// <summary>Returns once all changes are on the disk.</summary>
    public static void Finish()
    {
        WriteChanged();
        DiskQueue.Finish();
    }

    public void Save()
    {
        if (!isOutOfReach && Changed.Add(this) && Changed.Count == 1)
            App.Post(WriteChanged);
    }

    public void Forget()
    {
        Content = [];
        Changed.Remove(this);
        Texts.Value.Result?.Remove(file);
        DiskQueue.Add(() => File.Delete(file));
    }

    private static void WriteChanged()
    {
        foreach (var memory in Changed)
        {
            var text = Json.Write(memory.Content);
            Texts.Value.Result?[memory.file] = text;
            DiskQueue.Add(() => memory.Write(text));
        }
        Changed.Clear();
    }

    private static Task<Dictionary<string, string>?> ReadAll()
    {
        var folder = Folder;
        Dictionary<string, string>? texts = null;
        var reading = DiskQueue.Add(() =>
            texts = AtomicFile.List(folder).Where(static file => Path.GetExtension(file) == ".json").ToDictionary(static file => file, File.ReadAllText));
        return reading.ContinueWith(_ => texts, TaskScheduler.Default);
    }

    private OrderedMap Read()
    {
        if ((Texts.Value.Result is { } texts ? texts.GetValueOrDefault(file) : ReadFile()) is not { } text)
            return [];
        if (Json.ReadMap(text) is { } known)
            return known;
        Log.Warning($"{Path.GetFileName(file)} is damaged, and kept beside a new one");
        Texts.Value.Result?.Remove(file);
        DiskQueue.Add(() => File.Move(file, file + ".damaged", overwrite: true));
        return [];
    }

    private string? ReadFile()
    {
        DiskQueue.Finish();
        try
        {
            return AtomicFile.ReadText(file);
        }
        catch (IOException e)
        {
            isOutOfReach = true;
            Log.Warning($"{Path.GetFileName(file)} cannot be read, and is left alone: {e.Message}");
            return null;
        }
    }

    private void Write(string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes(text), onlyForThisUser: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Post(TryAgainLater);
            throw;
        }
    }

    private void TryAgainLater()
    {
        if (isTryPlanned)
            return;
        isTryPlanned = true;
        CoroutineHelper.StartYieldWaitSecondsCallback(SecondsToNextTry, () =>
        {
            isTryPlanned = false;
            Save();
        });
    }
}
