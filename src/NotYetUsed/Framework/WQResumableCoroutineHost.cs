namespace Shopvane;

/// <summary>Routines that one component steps itself, once a frame. They wait by frames only, or for routines inside.</summary>
public sealed class WQResumableCoroutineHost
{
    private readonly List<Stack<IEnumerator>> coroutineStacks = [];

    /// <summary>Runs the first part at once.</summary>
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

    /// <summary>Seconds of frame time.</summary>
    public static IEnumerator WaitForSeconds(float seconds)
    {
        while (seconds > 0f)
        {
            seconds -= Time.deltaTime;
            yield return null;
        }
    }

    /// <summary>Goes on to the next wait. Whether anything is left to run.</summary>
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
