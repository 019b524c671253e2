/*
 * Checks the timing, choice and loudness of sources without a sound device, by running frames of a
 * fixed 0.1 s and reading the state of the sources. Clip builds just enough of an OGG file for
 * SoundClip to find a length, with no audio in it. PlayOnce takes its sources from a shared set of
 * 16, so which sounds still play decides both the source and the loudness of the next one.
 */
namespace Shopvane.Tests;

public sealed class SoundTests : EngineTest
{
    private const float Step = 0.1f;

    [Fact]
    public void SoundsEndOnTimeWithoutASoundCardAndWhileTheGameIsPaused()
    {
        Clock.TimeScale = 0f;
        var source = new SceneObject("Bell").Add<AudioSource>();
        source.clip = Clip(1f);
        source.pitch = 2f;
        source.Play();
        Frames(4, Step);
        Assert.True(source.IsPlaying);
        // Four frames of 0.1 s at pitch 2 are 0.8 s of the clip, although the time scale is 0.
        Assert.Equal(0.8f, source.Time, 3);

        source.Pause();
        Frames(4, Step);
        Assert.True(source.IsPlaying);
        source.Resume();
        Frames(2, Step);
        Assert.False(source.IsPlaying);

        source.loop = true;
        source.Play();
        // These frames cover 2.6 s of a clip of 1 s, so it must have begun again twice.
        Frames(13, Step);
        Assert.True(source.IsPlaying);
        source.Owner.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void PlayOnceUsesAFreeSourceOrTheOldestIfAllArePlaying()
    {
        var first = Sound.PlayOnce(Clip(10f))!;
        var others = Enumerable.Range(0, 15).Select(_ => Sound.PlayOnce(Clip(0.2f))).ToList();
        // The first source and the 15 others are all different, so the next call finds none free
        // and takes the oldest.
        Assert.Equal(15, others.Append(first).Distinct().Count() - 1);
        Assert.Same(first, Sound.PlayOnce(Clip(1f)));
        Frames(5, Step);
        // After 0.5 s the clips of 0.2 s are over, while the first source still plays its new clip
        // of 1 s.
        Assert.Same(others[0], Sound.PlayOnce(Clip(1f)));
        Assert.Null(Sound.PlayOnce(null));
    }

    [Fact]
    public void TheMoreEffectsPlayTheSofterIsEachNewOne()
    {
        var tune = new SceneObject("Tune").Add<AudioSource>();
        tune.clip = Clip(60f);
        tune.loop = true;
        tune.Play();
        var effects = Enumerable.Range(0, 12).Select(static _ => Sound.PlayOnce(Clip(1f))!).ToList();
        // The loudness is 2 / n for the nth effect but at most 1: the third gets 2/3, the fifth
        // 2/5 and the twelfth 1/6. The tune loops and is not made softer.
        Assert.Equal([1f, 1f, 2f / 3f, 0.5f, 0.4f], effects.Take(5).Select(static effect => effect.Loudness));
        Assert.Equal((1f / 6f, 1f), (effects[^1].Loudness, tune.Loudness));
        Frames(11, Step);
        Assert.Equal(1f, Sound.PlayOnce(Clip(1f))!.Loudness);
    }

    [Fact]
    public void ALoudEffectIsHeardAmongManySoftOnes()
    {
        for (var i = 0; i < 10; i++)
            Sound.PlayOnce(Clip(1f), 0.2f);
        // Ten effects at volume 0.2 weigh as much as two at full volume, so this one counts as the
        // third and gets 2/3.
        Assert.Equal(2f / 3f, Sound.PlayOnce(Clip(1f))!.Loudness, 0.01f);
        // What begins while a stinger silences everything else is heard once that is over.
        var silent = Sound.PlayOnce(Clip(1f), 0f)!;
        silent.volume = 1f;
        Assert.Equal(1f, silent.Loudness);
    }

    [Fact]
    public void MusicStreamedFromDiskHasItsFullLength()
    {
        using var sound = Clip(95f).Open();
        var file = new byte[300_000];
        // Only the first 58 and the last 14 bytes are filled, and the rest stays zero. The length
        // must therefore come from the last page, wherever the file ends.
        sound.ReadExactly(file, 0, 58);
        sound.ReadExactly(file, file.Length - 14, 14);
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, file);
        SoundClip music;
        using (var disk = File.OpenRead(path))
            music = SoundClip.Read(disk);
        Assert.Equal(95f, music.Length);
        using (var whole = music.Open())
            Assert.Equal(file.Length, whole.Length);
        File.Delete(path);
    }

    [Fact]
    public void AFileThatIsNotASoundIsRejected() => Assert.Throws<InvalidDataException>(() => new SoundClip("MP3?"u8.ToArray()));

    /// <summary>Builds an OGG file of this length: the first page with its header, and a last page with the number of samples.</summary>
    private static SoundClip Clip(float seconds)
    {
        var file = new byte[58 + 14];
        "OggS"u8.CopyTo(file);
        "\u0001vorbis"u8.CopyTo(file.AsSpan(28));
        BitConverter.TryWriteBytes(file.AsSpan(40), 1000);
        "OggS"u8.CopyTo(file.AsSpan(58));
        // The last page starts at 58 and holds the number of samples 6 bytes later. At the rate of
        // 1000 written above, 95 s are 95000 samples.
        BitConverter.TryWriteBytes(file.AsSpan(64), (long)(seconds * 1000f));
        return new SoundClip(file);
    }
}
