namespace Shopvane;

/// <summary>Runs routines that one component steps itself, once a frame. They can only wait for frames or for inner routines.</summary>
public sealed class WQResumableCoroutineHost
{
    private readonly List<Stack<IEnumerator>> coroutineStacks = [];

    /// <summary>Starts a routine and runs its first part at once.</summary>
    public void StartCoroutine(IEnumerator routine)
    {
        var stack = new Stack<IEnumerator>();
        stack.Push(routine);
        if (PumpCoroutineStack(stack))
            coroutineStacks.Add(stack);
    }

    public void Update()
    {
        var count = coroutineStacks.Count;
        for (var i = 0; i < count; i++)
        {
            if (PumpCoroutineStack(coroutineStacks[i]))
                continue;
            coroutineStacks.RemoveAt(i--);
            count--;
        }
    }

    /// <summary>Waits for some seconds of frame time.</summary>
    public static IEnumerator WaitForSeconds(float seconds)
    {
        while (seconds > 0f)
        {
            seconds -= Time.deltaTime;
            yield return null;
        }
    }

    /// <summary>Runs a routine up to its next wait. True if anything is left to run.</summary>
    public static bool PumpCoroutineStack(Stack<IEnumerator> stack)
    {
        while (stack.TryPeek(out var top))
        {
            if (!top.MoveNext())
                stack.Pop();
            else if (top.Current is IEnumerator inner)
                stack.Push(inner);
            else
                return true;
        }
        return false;
    }
}
