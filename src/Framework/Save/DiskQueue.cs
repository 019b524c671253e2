using System.Runtime.CompilerServices;

namespace Shopvane;

/// <summary>Writes to the disk in the background, one thing after the other. The program doesn't end before everything is written.</summary>
public static class DiskQueue
{
    /// <summary>Shared by all runs: writing goes on when the game restarts in the same process.</summary>
    private static readonly StrongBox<Task> Last = new(Task.CompletedTask);

    static DiskQueue() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Finish();

    /// <summary>Only call this from the game's thread. What the disk refuses is lost, and the game goes on.</summary>
    /// <returns>Ends once it is written.</returns>
    public static Task Add(Action write) => Last.Value = Last.Value!.ContinueWith(_ => Try(write), TaskScheduler.Default);

    /// <summary>Returns once everything that was added is on the disk.</summary>
    public static void Finish() => Last.Value!.Wait();

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The disk refuses something: {e.Message}");
        }
    }
}
