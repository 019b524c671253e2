namespace QXFamily;

/// <summary>Keeps the time for requests, whatever becomes of the screen that made them.</summary>
public sealed class FamilyBackgroundMgr : MondraSingleton<FamilyBackgroundMgr>
{
    public static void WaitTime(float seconds, Action callback) => Instance.StartRoutine(Steps(seconds, callback));

    private static IEnumerator Steps(float seconds, Action callback)
    {
        yield return Wait.RealSeconds(seconds);
        callback();
    }
}
