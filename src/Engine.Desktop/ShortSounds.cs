namespace Shopvane.Engine.Desktop;

/// <summary>
/// Keeps short sounds decoded once they have been heard. A busy market plays two a second,
/// and opening a file each time would leave a megabyte of garbage.
/// </summary>
internal sealed class ShortSounds
{
    /// <summary>In seconds. Longer sounds are decoded while they play.</summary>
    public const float Longest = 3.5f;

    /// <summary>
    /// How many samples are kept in all: four megabytes, enough for a third of the short sounds. The one that wasn't heard for longest goes first.
    /// </summary>
    private const int Room = 2 << 20;

    private const float Loudest = short.MaxValue;

    /// <summary>The sound that was heard last comes last.</summary>
    private readonly List<Decoded> kept = [];

    /// <inheritdoc cref="OggReader(SoundClip)"/>
    public SampleReader Open(SoundClip clip)
    {
        var sound = kept.Find(s => ReferenceEquals(s.Clip, clip)) ?? Decode(clip);
        kept.Remove(sound);
        kept.Add(sound);
        while (kept.Count > 1 && kept.Sum(static s => s.Samples.Length) > Room)
            kept.RemoveAt(0);
        return new Reader(sound);
    }

    private static Decoded Decode(SoundClip clip)
    {
        using var file = new OggReader(clip);
        var samples = new short[file.Length];
        var chunk = new float[Math.Min(samples.Length, 8192)];
        for (int at = 0, count; (count = file.Read(chunk)) > 0; at += count)
            for (var i = 0; i < count; i++)
                samples[at + i] = (short)(chunk[i] * Loudest);
        return new Decoded(clip, file.Rate, file.Channels, samples);
    }

    private sealed record Decoded(SoundClip Clip, int Rate, int Channels, short[] Samples);

    private sealed class Reader(Decoded sound) : SampleReader(sound.Rate, sound.Channels)
    {
        private int given;

        public override int Read(float[] chunk)
        {
            var count = Math.Min(sound.Samples.Length - given, chunk.Length / Channels * Channels);
            for (var i = 0; i < count; i++)
                chunk[i] = sound.Samples[given + i] / Loudest;
            given += count;
            return count;
        }
    }
}
