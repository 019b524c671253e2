/*
 * Runs an enumerator step by step inside a routine of its owner and times each step by the real
 * clock. Start creates the wrapper first, because Measure writes its timings into it. What a step
 * yields is passed on unchanged.
 */
namespace Shopvane;

/// <summary>A running routine, and the seconds that its steps took.</summary>
public sealed class CoroutineWrapper
{
    private CoroutineWrapper() { }

    public Routine? coroutine { get; private set; }

    /// <summary>Seconds that the last step took.</summary>
    public float moveTime { get; private set; }

    public float accumulatedTime { get; private set; }

    internal static CoroutineWrapper Start(Component owner, IEnumerator steps)
    {
        var wrapper = new CoroutineWrapper();
        wrapper.coroutine = owner.StartRoutine(wrapper.Measure(steps));
        return wrapper;
    }

    private IEnumerator Measure(IEnumerator steps)
    {
        while (true)
        {
            var since = Clock.RealTime;
            var goesOn = steps.MoveNext();
            moveTime = (float)(Clock.RealTime - since);
            // The last call, which only finds that the steps have ended, is counted too.
            accumulatedTime += moveTime;
            if (!goesOn)
                yield break;
            yield return steps.Current;
        }
    }
}
