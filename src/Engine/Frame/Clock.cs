namespace Shopvane.Engine;

/// <summary>The only source of time: nothing in the game asks .NET for it directly.</summary>
public static class Clock
{
    /// <summary>Five frames of 0.02 s add up to a little less than 0.1 s, so a wait may end this much too early.</summary>
    internal const double Rounding = 1e-5;

    private static readonly PerRun<ClockSource> SourceValue = new(() => new ClockSource());
    private static readonly PerRun<TimeZoneInfo> Zone = new(() => TimeZoneInfo.Local);
    private static readonly PerRun<float> Scale = new(() => 1f);
    private static readonly PerRun<float> FixedLength = new(() => 0.02f);
    private static readonly PerRun<float> Longest = new(() => 0.1f);
    private static double sixtiethsLeft;
    private static double sceneStart;

    public static ClockSource Source
    {
        get => SourceValue.Value;
        set => SourceValue.Value = value;
    }

    public static int Frame { get; private set; }

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary><see cref="Delta"/>, smoothed over several frames.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>A frame is never longer than this, however long the computer took.</summary>
    public static float LongestFrame
    {
        get => Longest.Value;
        set => Longest.Value = Math.Max(0.001f, value);
    }

    /// <summary>Above 0, each frame lasts exactly 1 second divided by this, for videos that are recorded frame by frame.</summary>
    public static int CaptureRate { get; set; }

    /// <summary>Frames that ran to their end, even if <see cref="App.DrawEvery"/> left out their drawing.</summary>
    public static int CompletedFrames { get; internal set; }

    /// <summary>Scaled seconds since the start of the run.</summary>
    public static double Time { get; private set; }

    /// <summary>Scaled seconds of the fixed steps so far.</summary>
    public static double FixedTime { get; private set; }

    /// <summary>Scaled seconds since the current scene took the place of another.</summary>
    public static double SceneTime => Time - sceneStart;

    /// <summary>Unscaled seconds of all frames.</summary>
    public static double UnscaledTime { get; private set; }

    /// <summary>How many steps of 1/60 s this frame covers, for rules that are defined "per frame".</summary>
    public static int Sixtieths { get; private set; }

    public static float TimeScale
    {
        get => Scale.Value;
        set => Scale.Value = Math.Max(0f, value);
    }

    public static float FixedDelta
    {
        get => FixedLength.Value;
        set => FixedLength.Value = Math.Max(0.001f, value);
    }

    /// <summary>How much of the time between the latest fixed step and the next one has passed, from 0 to 1.</summary>
    public static float FixedShare => (float)((Time - FixedTime) / FixedDelta);

    /// <summary>Real seconds since the program started, running on while the computer sleeps.</summary>
    public static double RealTime => Source.RealSeconds;

    /// <summary>The device's clock, in seconds since 1970.</summary>
    public static long UnixNow => new DateTimeOffset(UtcNow).ToUnixTimeSeconds();

    public static DateTime UtcNow => Source.UtcNow - Behind;

    /// <summary>The player's local time, to 100 ns.</summary>
    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone.Value);

    /// <summary>The player's date, as a number that rises by 1 every day.</summary>
    public static int Today => DateOnly.FromDateTime(LocalNow).DayNumber;

    public static TimeZoneInfo TimeZone
    {
        get => Zone.Value;
        set => Zone.Value = value;
    }

    /// <summary>How long ago the event happened that the game is just being told of, such as the computer falling asleep.</summary>
    internal static TimeSpan Behind { get; set; }

    /// <summary>
    /// Lets the days follow a player who travels with the game open: .NET keeps the time zone in which the program was started. Reading it
    /// takes too long for a frame on systems where it is a file without a name.
    /// </summary>
    public static void FollowTimeZone() => Background.Run(static () =>
    {
        TimeZoneInfo.ClearCachedData();
        var zone = TimeZoneInfo.Local;
        App.Post(() => TimeZone = zone);
        return Task.CompletedTask;
    });

    internal static void Step(float seconds)
    {
        Frame++;
        UnscaledDelta = CaptureRate > 0 ? 1f / CaptureRate : Maths.Clamp(seconds, 0f, LongestFrame);
        Delta = UnscaledDelta * TimeScale;
        SmoothDelta = Frame == 1 ? Delta : Maths.Lerp(SmoothDelta, Delta, 0.2f);
        Time += Delta;
        UnscaledTime += UnscaledDelta;
        sixtiethsLeft += UnscaledDelta * 60.0;
        Sixtieths = (int)(sixtiethsLeft + 1e-6);
        sixtiethsLeft -= Sixtieths;
    }

    internal static void StepFixed() => FixedTime += FixedDelta;

    internal static void BeginScene() => sceneStart = Time;
}
