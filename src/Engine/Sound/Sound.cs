using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>All sounds that play, and the one-shot sounds of the interface.</summary>
public static class Sound
{
    private const int OneShots = 16;
    private const int AlikeAtOnce = 3;
    private const float LeastGap = 0.04f;

    /// <summary>How many equally loud effects can be heard at once before each further one is softer.</summary>
    private const int FullAtOnce = 2;

    /// <summary>In a box, so that the next run of the game keeps the device.</summary>
    private static readonly StrongBox<ISoundDevice?> Output = new();
    private static readonly PerRun<List<AudioSource>> Playing = new(() => []);
    private static readonly PerRun<float> OneShotVolume = new(() => 1f);

    /// <summary>The sources of sounds played once, the latest last.</summary>
    private static readonly PerRun<List<AudioSource>> OneShotSources = new(() => []);

    /// <summary>Null while the window is minimised; nothing else changes then.</summary>
    public static ISoundDevice? Device
    {
        get => Output.Value;
        set => Output.Value = value;
    }

    /// <summary>The volume of all sounds that <see cref="PlayOnce"/> plays.</summary>
    public static float Volume
    {
        get => OneShotVolume.Value;
        set => OneShotVolume.Value = value;
    }

    /// <summary>Whether another start of this clip would only make it louder, because it has just begun or already plays several times over.</summary>
    public static bool IsCrowded(SoundClip? clip)
    {
        var alike = Playing.Value.FindAll(s => s.IsPlaying && s.clip == clip);
        return alike.Count >= AlikeAtOnce || alike.Exists(static s => !s.loop && s.Time < LeastGap);
    }

    /// <summary>Plays a clip that belongs to no object. Its source is used again later; when too many play, the oldest one gives way.</summary>
    public static AudioSource? PlayOnce(SoundClip? clip, float volume = 1f, float pitch = 1f)
    {
        if (clip == null || IsCrowded(clip))
            return null;
        var all = OneShotSources.Value;
        all.RemoveAll(static s => s == null);
        var source = all.Find(static s => !s.IsPlaying);
        if (source == null && all.Count < OneShots)
            source = new SceneObject("Sound") { Hidden = true }.Add<AudioSource>();
        source ??= all[0];
        all.Remove(source);
        all.Add(source);
        source.clip = clip;
        source.volume = volume * Volume;
        source.pitch = pitch;
        source.Play();
        return source;
    }

    /// <summary>
    /// At which part of its volume an effect begins. The more others are heard, the less: the harvest of a large farm would drown the music.
    /// Soft ones count for little, or a new task couldn't be heard among the coins.
    /// </summary>
    internal static float ShareOf(AudioSource effect)
    {
        // It may begin silently, while a stinger plays, and is heard afterwards.
        if (effect.volume <= 0f)
            return 1f;
        var others = Playing.Value.FindAll(s => s != effect && s is { IsPlaying: true, loop: false, Loudness: > 0f }).Sum(static s => s.volume);
        return MathF.Min(1f, FullAtOnce / (1f + others / effect.volume));
    }

    internal static void Join(AudioSource source)
    {
        if (!Playing.Value.Contains(source))
            Playing.Value.Add(source);
    }

    /// <param name="seconds">The real length of the frame, even if the game's clock counts less: the device has played on meanwhile.</param>
    internal static void Step(float seconds)
    {
        var playing = Playing.Value;
        playing.RemoveAll(static s => !s.IsPlaying);
        // Comes first, so that a clip shorter than the frame is heard as well.
        Device?.Update(playing);
        foreach (var source in playing)
            source.Step(seconds);
    }
}
