namespace QXFamily;

/// <summary>Runs timers for requests. They go on when the screen that made the request has closed.</summary>
public sealed class FamilyBackgroundMgr : MondraSingleton<FamilyBackgroundMgr>
{
    public static void WaitTime(float seconds, Action callback) => Instance.StartRoutine(Steps(seconds, callback));

    private static IEnumerator Steps(float seconds, Action callback)
    {
        yield return Wait.RealSeconds(seconds);
        callback();
    }
}
