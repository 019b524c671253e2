using NVorbis;

namespace Shopvane.Engine.Desktop;

/// <summary>Decodes a clip while it plays.</summary>
internal sealed class OggReader : SampleReader
{
    private readonly SoundClip clip;
    private readonly VorbisReader file;
    private long given;

    /// <exception cref="InvalidDataException">The head of the file is damaged; <see cref="IsDamage"/> covers whatever else this may throw.</exception>
    public OggReader(SoundClip clip) : this(clip, new VorbisReader(clip.Open(), closeOnDispose: true)) { }

    private OggReader(SoundClip clip, VorbisReader file) : base(file.SampleRate, file.Channels) => (this.clip, this.file) = (clip, file);

    /// <summary>The number of samples of all channels together.</summary>
    public long Length => file.TotalSamples * Channels;

    public static bool IsDamage(Exception e) =>
        e is InvalidDataException or ArgumentException or InvalidOperationException or IOException or UnauthorizedAccessException;

    /// <summary>Goes on from this sample of each channel. False when the search fails, as it may near both ends of a file; it can't be read on then.</summary>
    public bool Seek(long sample)
    {
        try
        {
            file.SeekTo(sample);
            given = sample * Channels;
            return true;
        }
        catch (Exception e) when (IsDamage(e))
        {
            return false;
        }
    }

    public override int Read(float[] chunk)
    {
        try
        {
            // The last block of a file is longer than the sound, which would leave a gap in a loop.
            var count = (int)Math.Min(Length - given, chunk.Length / Channels * Channels);
            count = count <= 0 ? 0 : file.ReadSamples(chunk, 0, count);
            given += count;
            return count;
        }
        catch (Exception e) when (IsDamage(e))
        {
            Log.Warning($"{clip} breaks off: {e.Message}");
            return 0;
        }
    }

    public override void Dispose() => file.Dispose();
}
