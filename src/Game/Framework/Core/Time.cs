namespace Shopvane;

/// <summary>The frame clock, as all features read it.</summary>
public static class Time
{
    private static bool initialized;
    private static DateTime firstCall;

    public static float time => (float)Clock.Time;

    public static float deltaTime => Clock.Delta;

    public static float unscaledDeltaTime => Clock.UnscaledDelta;

    public static float fixedDeltaTime
    {
        get => Clock.FixedDelta;
        set => Clock.FixedDelta = value;
    }

    public static float timeScale
    {
        get => Clock.TimeScale;
        set => Clock.TimeScale = value;
    }

    public static int frameCount => Clock.Frame;

    /// <summary>Seconds on the device's clock since the first time that anyone asked; it moves when that clock is set.</summary>
    public static float realtimeSinceStartup
    {
        get
        {
            var now = Clock.LocalNow;
            if (!initialized)
            {
                initialized = true;
                firstCall = now;
            }
            return (float)(now - firstCall).TotalSeconds;
        }
    }
}
