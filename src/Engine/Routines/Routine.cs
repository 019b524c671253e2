using System.Collections;

namespace Shopvane.Engine;

/// <summary>A method that runs over many frames. A wait for it (<c>yield return StartRoutine(…)</c>) also ends when it is stopped or fails.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> stack = new();
    private bool running, stopping;

    internal readonly Component? Owner;
    internal readonly SceneObject? Lifetime;
    internal readonly string? Name;

    internal Wait? Waiting;
    internal Routine? Child;

    /// <summary>Routines that wait or have waited for the end of this one.</summary>
    internal List<Routine>? Followers;

    /// <summary>When the current wait ends, in the clock that it uses.</summary>
    internal double Until;

    /// <summary>The frame and the pass in which the current wait began.</summary>
    internal int SinceFrame, SincePass;

    internal Routine(Component? owner, SceneObject? lifetime, IEnumerator steps, string? name)
    {
        Owner = owner;
        Lifetime = lifetime;
        Name = name;
        stack.Push(steps);
    }

    public bool IsDone { get; private set; }

    public void Stop()
    {
        if (IsDone)
            return;
        if (running)
            stopping = true;
        else
            End();
    }

    /// <summary>Runs up to the next wait.</summary>
    internal void Step()
    {
        running = true;
        var isWaiting = false;
        try
        {
            isWaiting = RunToWait();
        }
        catch (Exception e)
        {
            Log.Exception(e, $"A routine of {Owner?.ToString() ?? Lifetime?.Path ?? "nobody"}");
        }
        running = false;
        if (!isWaiting)
            End();
    }

    /// <summary>Runs up to the next wait; false when the routine is over.</summary>
    private bool RunToWait()
    {
        // An inner routine that ends without a wait lets the outer one go on at once. The limit keeps a loop of them from freezing the game.
        for (var i = 0; i < 10_000; i++)
        {
            var steps = stack.Peek();
            var isOver = !steps.MoveNext();
            if (stopping)
                return false;
            if (isOver)
            {
                (stack.Pop() as IDisposable)?.Dispose();
                if (stack.Count == 0)
                    return false;
            }
            else if (steps.Current is IEnumerator inner)
            {
                stack.Push(inner);
            }
            else
            {
                WaitFor(steps.Current);
                return true;
            }
        }
        WaitFor(null);
        return true;
    }

    private void WaitFor(object? wait)
    {
        SinceFrame = Clock.Frame;
        SincePass = Routines.Pass;
        Child = wait as Routine;
        if (Child is { IsDone: false })
            (Child.Followers ??= []).Add(this);
        Waiting = wait as Wait;
        Waiting?.Begin(this);
    }

    private void End()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner?.Running?.Remove(this);
        while (stack.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"The end of a routine of {Owner?.ToString() ?? "nobody"}");
            }
        }
    }
}
