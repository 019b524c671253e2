using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Services answer between frames, never inside the call.</summary>
internal static class LateAnswer
{
    /// <param name="delay">Seconds; below 0 no answer ever comes.</param>
    /// <param name="answer">Runs on the game's thread.</param>
    public static void Give(float delay, Action answer)
    {
        if (delay < 0f)
            return;
        var due = Clock.UnscaledTime + delay;
        App.Post(Ask);

        void Ask()
        {
            if (Clock.UnscaledTime < due)
                App.Post(Ask);
            else
                answer();
        }
    }
}
