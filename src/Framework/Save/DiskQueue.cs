using System.Runtime.CompilerServices;

namespace Shopvane;

/// <summary>Writes to the disk beside the game, one after the other. The program doesn't end before all is written.</summary>
public static class DiskQueue
{
    /// <summary>Goes on when the game begins anew in the same process.</summary>
    private static readonly StrongBox<Task> Last = new(Task.CompletedTask);

    static DiskQueue() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Finish();

    /// <summary>Only the game's thread adds something. What the disk refuses is lost, and the game goes on.</summary>
    public static void Add(Action write) => Last.Value = Last.Value!.ContinueWith(_ => Try(write), TaskScheduler.Default);

    /// <summary>Returns once all that was added is on the disk.</summary>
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
