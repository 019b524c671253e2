namespace Shopvane;

/// <summary>Calls back a little later, even if the caller no longer exists. A callback that fails is logged, and does no other harm.</summary>
public class CoroutineHelper : QXComm.MondraSingleton<CoroutineHelper>
{
    public delegate bool conditionCall();

    /// <summary>Calls back after seconds of game time, or at once for 0 or less.</summary>
    public static void StartYieldWaitSecondsCallback(float time, Action? callback) => Run(WaitforSecondsCallback(time, callback));

    /// <summary>Calls back after some frames, where a fraction counts as a whole one, or at once for 0 or less.</summary>
    public static void StartYieldWaitFramesCallback(float count, Action? callback) => Run(WaitforFramesCallback(count, callback));

    public static void StartYieldWaitFrameEndCallback(Action? callback) => Run(WaitforFramesEndCallback(callback));

    /// <summary>Checks both conditions each frame, from the next one on, cancelling first. Without a condition, it calls back in the next frame.</summary>
    /// <param name="excuteCallback">Called in each frame in which the wait goes on.</param>
    public static void StartYieldWaitConditionCallback(
        conditionCall? CallCondition, conditionCall? CancelCondition, Action? callback, Action? cancelCallback = null, Action? excuteCallback = null) =>
        Run(WaitConditionCallback(CallCondition, CancelCondition, callback, cancelCallback, excuteCallback));

    private static void Run(IEnumerator steps) => Instance.StartRoutine(steps);

    private static IEnumerator WaitforSecondsCallback(float time, Action? callback)
    {
        if (time > 0f)
            yield return Wait.Seconds(time);
        Callback(callback);
    }

    private static IEnumerator WaitforFramesCallback(float count, Action? callback)
    {
        for (; count > 0f; count--)
            yield return null;
        Callback(callback);
    }

    private static IEnumerator WaitforFramesEndCallback(Action? callback)
    {
        yield return Wait.EndOfFrame;
        Callback(callback);
    }

    private static IEnumerator WaitConditionCallback(
        conditionCall? isMet, conditionCall? isCancelled, Action? callback, Action? cancelCallback, Action? eachFrame)
    {
        while (true)
        {
            yield return null;
            if (isCancelled?.Invoke() == true)
            {
                Callback(cancelCallback);
                yield break;
            }
            if (isMet?.Invoke() != false)
            {
                Callback(callback);
                yield break;
            }
            eachFrame?.Invoke();
        }
    }

    private static void Callback(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            QxLog.Error(e.ToString());
        }
    }
}
