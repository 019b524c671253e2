namespace Shopvane.Engine;

/// <summary>A clip in an <see cref="Animation"/>: how far it has played, how fast and with what weight.</summary>
public sealed class ClipState
{
    private double time;

    internal ClipTarget?[]? Targets;
    internal float Goal, FadeSpeed;
    internal bool IsAtEnd, IsPoseDue;

    internal ClipState(Clip clip) => Clip = clip;

    public string Name => Clip.Name;

    public Clip Clip { get; }

    public float Length => Clip.Length;

    /// <summary>1 is normal speed; a negative value plays the clip backwards.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>For this state only. By default the player's wrap mode applies, and then the clip's own.</summary>
    public ClipWrap Wrap { get; set; }

    /// <summary>
    /// Seconds into the clip; grows beyond the length while it loops, which may take days. In single precision, a frame would then add too much or
    /// nothing. Setting it shows that pose and skips the events on the way.
    /// </summary>
    public double Time
    {
        get => time;
        set
        {
            time = value;
            IsAtEnd = false;
            IsPoseDue = true;
        }
    }

    /// <summary>The time as a share of the length.</summary>
    public double NormalizedTime
    {
        get => Length > 0f ? time / Length : 0f;
        set => Time = value * Length;
    }

    public bool IsPlaying { get; internal set; }

    /// <summary>How much of the pose comes from this state, 0 to 1.</summary>
    public float Weight { get; internal set; }

    internal void Advance(double to) => time = to;

    internal void Begin(float weight, float goal, float fadeSeconds)
    {
        if (IsAtEnd)
            time = Speed < 0f ? Length : 0f;
        IsAtEnd = false;
        IsPlaying = true;
        Weight = weight;
        Fade(goal, fadeSeconds);
    }

    internal void Fade(float goal, float seconds)
    {
        Goal = goal;
        FadeSpeed = seconds > 0f ? 1f / seconds : 0f;
        if (seconds <= 0f)
            Weight = goal;
    }

    /// <summary>Stops the clip at its last pose, or rewinds it.</summary>
    internal void End(bool rewind)
    {
        IsPlaying = false;
        IsAtEnd = !rewind;
        if (!rewind)
            return;
        time = 0f;
        Weight = Goal = 0f;
    }

    /// <summary>The time inside the clip that its tracks are read at.</summary>
    internal float TrackTime(ClipWrap wrap)
    {
        if (Length <= 0f)
            return 0f;
        return wrap switch
        {
            ClipWrap.Loop when time < 0f || time > Length => Maths.Repeat(time, Length),
            ClipWrap.PingPong => Length - MathF.Abs(Maths.Repeat(time, 2f * Length) - Length),
            _ => (float)Math.Clamp(time, 0f, Length),
        };
    }
}
