using System.Runtime.CompilerServices;
using System.Text;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What a stand-in knows, in a file of its own. Only the game's thread uses it; the disk is written beside the game.</summary>
public sealed class ServiceMemory
{
    /// <summary>Goes on when the game begins anew in the same process.</summary>
    private static readonly StrongBox<Task> Writing = new(Task.CompletedTask);

    private readonly string file;

    static ServiceMemory() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Finish();

    /// <param name="name">Part of the file's name: never as it came from outside.</param>
    public ServiceMemory(string name)
    {
        file = Path.Combine(Paths.Data, "services", name + ".json");
        Finish();
        Content = Read();
    }

    public OrderedMap Content { get; private set; }

    /// <summary>Returns once all changes are on the disk.</summary>
    public static void Finish() => Writing.Value!.Wait();

    public void Save()
    {
        var text = Json.Write(Content);
        Writing.Value = Writing.Value!.ContinueWith(_ => Write(text), TaskScheduler.Default);
    }

    public void Forget()
    {
        Content = [];
        Writing.Value = Writing.Value!.ContinueWith(_ => File.Delete(file), TaskScheduler.Default);
    }

    private OrderedMap Read()
    {
        if (!File.Exists(file))
            return [];
        if (Json.ReadMap(File.ReadAllText(file)) is { } known)
            return known;
        Log.Warning($"{Path.GetFileName(file)} is damaged, and kept beside a new one");
        File.Move(file, file + ".damaged", true);
        return [];
    }

    private void Write(string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes(text), true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(file)} cannot be written: {e.Message}");
        }
    }
}
