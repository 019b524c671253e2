using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Delivers a service's answer between frames, never within the call that asks for it.</summary>
internal static class LateAnswer
{
    /// <param name="delay">Seconds to wait. A negative number means that no answer ever comes.</param>
    /// <param name="answer">Called on the game's thread.</param>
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
