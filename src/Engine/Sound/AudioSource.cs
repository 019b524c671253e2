namespace Shopvane.Engine;

/// <summary>
/// Plays one clip at a time. Its position follows the frames of the game, not the sound card,
/// so sounds end even without one. It goes on while the game is paused.
/// </summary>
public sealed class AudioSource : Component
{
    private float time;

    /// <summary>The part of its volume at which an effect is heard. It doesn't change until the effect ends, so that nothing swells or sinks.</summary>
    private float share = 1f;

    public SoundClip? clip;
    public float volume = 1f;

    /// <summary>2 is an octave higher and twice as fast.</summary>
    public float pitch = 1f;

    public bool loop;
    public bool mute;
    public bool playOnAwake;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = Maths.Clamp(value, 0f, clip?.Length ?? 0f);
            Restarts++;
        }
    }

    /// <summary>Rises whenever the device has to start the clip again.</summary>
    internal int Restarts { get; private set; }

    /// <summary>The volume at which the device plays it.</summary>
    internal float Loudness => mute || IsPaused ? 0f : Maths.Clamp01(volume) * share;

    internal bool IsHeld => IsPaused;

    public override void OnEnable()
    {
        if (playOnAwake)
            Play();
    }

    public override void OnDisable() => Stop();

    /// <summary>Begins the clip from its start, even if it is already playing.</summary>
    public void Play()
    {
        IsPaused = false;
        share = loop ? 1f : Sound.ShareOf(this);
        IsPlaying = clip != null && IsActiveAndEnabled;
        Time = 0f;
        if (IsPlaying)
            Sound.Join(this);
    }

    public void Stop()
    {
        if (!IsPlaying)
            return;
        IsPlaying = IsPaused = false;
        time = 0f;
        Restarts++;
    }

    public void Pause() => IsPaused = IsPlaying;

    public void Resume() => IsPaused = false;

    internal void Step(float seconds)
    {
        if (IsPaused || clip == null)
            return;
        time += seconds * pitch;
        if (time < clip.Length)
            return;
        IsPlaying = loop && clip.Length > 0f;
        time = IsPlaying ? time % clip.Length : 0f;
    }
}
