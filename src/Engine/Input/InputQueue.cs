namespace Shopvane.Engine;

/// <summary>What happened since the last frame, from the window or from a test.</summary>
public static class InputQueue
{
    private static readonly PerRun<Queue<InputEvent>> Waiting = new(() => []);

    public static void Add(InputEvent input) => Waiting.Value.Enqueue(input);

    internal static bool TryTake(out InputEvent input) => Waiting.Value.TryDequeue(out input);
}
