using System.Numerics;

namespace Shopvane.Engine;

/// <summary>What happened since the last frame, from the window or from a test.</summary>
public static class InputQueue
{
    /// <summary>
    /// In UI units. A move is left out if it is shorter and another follows at once: some mice report 8,000 a second, more than lists could follow.
    /// </summary>
    private const float LeastMove = 8f;

    private static readonly PerRun<Queue<InputEvent>> Waiting = new(() => []);

    public static void Add(InputEvent input) => Waiting.Value.Enqueue(input);

    internal static bool TryTake(out InputEvent input)
    {
        var isTaken = Waiting.Value.TryDequeue(out input);
        while (IsMove(input) && Waiting.Value.TryPeek(out var next) && IsMove(next)
            && Vector2.Distance(input.Position, Pointer.Position) < LeastMove * Screen.PixelsPerUnit)
            input = Waiting.Value.Dequeue();
        return isTaken;

        static bool IsMove(InputEvent input) => input.Kind == InputKind.PointerMove;
    }
}
