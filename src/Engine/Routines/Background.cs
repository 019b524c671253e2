using System.Collections;

namespace Shopvane.Engine;

/// <summary>Work of other threads, as routines wait for it.</summary>
public static class Background
{
    /// <summary>
    /// Gives the frames back until the work is done, also when it failed. On a clock that is moved by hand thousands of frames pass
    /// in no time, so there the frame itself waits.
    /// </summary>
    public static IEnumerator Wait(Task work)
    {
        if (Clock.Source is ManualClock)
            ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        while (!work.IsCompleted)
            yield return null;
    }
}
