namespace Shopvane;

/// <summary><see cref="Clock"/> under other names.</summary>
public static class Time
{
    private static bool initialized;
    private static DateTime firstCall;

    public static float time => (float)Clock.Time;

    public static float deltaTime => Clock.Delta;

    public static float smoothDeltaTime => Clock.SmoothDelta;

    public static float fixedDeltaTime
    {
        get => Clock.FixedDelta;
        set => Clock.FixedDelta = value;
    }

    public static float fixedTime => (float)Clock.FixedTime;

    /// <summary>The longest time that a frame can count as.</summary>
    public static float maximumDeltaTime
    {
        get => Clock.LongestFrame;
        set => Clock.LongestFrame = value;
    }

    public static float timeScale
    {
        get => Clock.TimeScale;
        set => Clock.TimeScale = value;
    }

    public static float timeSinceLevelLoad => (float)Clock.SceneTime;

    public static int frameCount => Clock.Frame;

    public static int renderedFrameCount => Clock.CompletedFrames;

    /// <summary>If above 0, the number of frames that make up a second, however long they really take.</summary>
    public static int captureFramerate
    {
        get => Clock.CaptureRate;
        set => Clock.CaptureRate = value;
    }

    /// <summary>Seconds on the device's clock since this was first read. Jumps when that clock is set.</summary>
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
