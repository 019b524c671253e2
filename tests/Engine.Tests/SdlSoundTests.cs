/*
 * Decodes OGG files and plays them through SDL, then compares the samples or the loudness of what
 * was recorded. Record chooses SDL's disk driver, which writes to a temporary file instead of a
 * loudspeaker, and Play feeds the sources to the device for at least half a second. SDL hints must
 * be set before the SdlSound is created. The device has to be disposed before LoudestOfRecording
 * reads the file.
 */
using System.Runtime.InteropServices;
using Shopvane.Engine.Desktop;
using static SDL.SDL3;

namespace Shopvane.Tests;

/// <summary>Tests what a loudspeaker would get: SDL writes it to a file.</summary>
public sealed class SdlSoundTests : EngineTest
{
    private readonly string recording = Path.GetTempFileName();

    private static SoundClip Knock => Clip("tap.ogg");

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(recording);
    }

    [Fact]
    public void AShortSoundHasTheSameSamplesEachTimeItIsOpened()
    {
        var (sounds, clip) = (new ShortSounds(), Knock);
        using var file = new OggReader(clip);
        var expected = AllOf(file);
        // AllOf returns one value for each channel, so 88200 values in stereo at 44100 Hz are
        // 88200 / 2 / 44100 = 1 second.
        Assert.Equal(clip.Length, expected.Count / (float)file.Channels / file.Rate, 0.001f);
        // Both rounds use the same ShortSounds, so the second reader must start from the beginning
        // although the first was read to its end.
        for (var time = 0; time < 2; time++)
        {
            using var sound = sounds.Open(clip);
            Assert.Equal((file.Rate, file.Channels), (sound.Rate, sound.Channels));
            Assert.Equal(expected, AllOf(sound), static (a, b) => MathF.Abs(a - b) < 0.0001f);
        }
    }

    [Fact]
    public void ATuneGoesOnFromAnySecondWithTheRightSamples()
    {
        var tune = Clip("music-feast.ogg");
        using var whole = new OggReader(tune);
        var expected = AllOf(whole);
        var next = new float[1000];
        for (var second = 2; second < tune.Length - 2f; second++)
        {
            using var file = new OggReader(tune);
            Assert.True(file.Seek(second * file.Rate));
            var count = file.Read(next);
            Assert.True(count > 0);
            // Seek counts a sample of all channels as one, but the list holds them one after
            // another: second 3 of a stereo tune at 44100 Hz is sample 132300 and index 264600.
            // Read may return less than a full buffer, so only count values are compared.
            Assert.Equal(expected.GetRange(second * file.Rate * file.Channels, count), next.Take(count), static (a, b) => MathF.Abs(a - b) < 0.0001f);
        }
    }

    /// <summary>A tune whose decoder never returns would silence the game, and freeze it when it is minimised.</summary>
    [Fact]
    public async Task EachTuneGoesOnFromWhereverItIsSearched()
    {
        var next = new float[1000];
        foreach (var path in Directory.GetFiles(AppContext.BaseDirectory, "*.ogg"))
        {
            var clip = Clip(path);
            using var file = new OggReader(clip);
            for (var second = SdlSound.SecondsBetweenPlaces; second < clip.Length - SdlSound.SecondsBetweenPlaces; second += SdlSound.SecondsBetweenPlaces)
            {
                Assert.True(file.Seek(second * file.Rate), $"{path} at {second} s");
                // The read runs on another thread because a decoder that hangs can't be stopped
                // from here. WaitAsync turns that into a failure after ten seconds.
                Assert.Equal(next.Length, await Task.Run(() => file.Read(next)).WaitAsync(TimeSpan.FromSeconds(10)));
            }
        }
    }

    [Fact]
    public void AShortSoundIsHeardFromItsBeginning()
    {
        // The sound is a knock, with hardly anything after the first twentieth of a second.
        using (var device = Record())
            Play(device, SourceOf(Knock));
        // The knock must reach at least half of the 16-bit range, and staying below its maximum
        // shows that no sample was cut off there.
        Assert.InRange(LoudestOfRecording(), short.MaxValue / 2, short.MaxValue - 1);
    }

    [Fact]
    public void ALoudspeakerThatComesLaterPlaysWhatIsLeft()
    {
        var knock = SourceOf(Knock);
        using (var none = Open("none"))
        {
            Play(none, knock);
            Assert.True(none.IsLost);
        }
        // The loud start of the knock is over by now. A device that played it from the beginning
        // would exceed a quarter of the full range.
        knock.Time = 0.05f;
        using (var device = Record())
        {
            Play(device, knock);
            Assert.False(device.IsLost);
        }
        Assert.InRange(LoudestOfRecording(), 1, short.MaxValue / 4);
    }

    [Theory]
    [InlineData("1", false)]
    // Takes three seconds for each twentieth of a second.
    [InlineData("60", true)]
    public void ALoudspeakerThatTakesNoMoreIsLost(string slowness, bool isLost)
    {
        var knock = SourceOf(Knock);
        // Without the loop the knock would be over before the second Play, and the device would
        // have nothing left to take.
        knock.loop = true;
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, slowness);
        using var device = Record();
        // The device has read the hint by now, and later tests must not inherit it.
        SDL_ResetHint(SDL_HINT_AUDIO_DISK_TIMESCALE);
        Play(device, knock);
        Now.Advance(3);
        // Others begin all the time in a busy market.
        Play(device, knock, SourceOf(Knock));
        Assert.Equal(isLost, device.IsLost);
    }

    /// <summary>Music stays on the disk and is opened again for each round. The player may have moved the game meanwhile.</summary>
    [Fact]
    public void MusicWhoseFileIsGoneEndsWithItsRound()
    {
        var file = Path.GetTempFileName();
        File.Copy(Path.Combine(AppContext.BaseDirectory, "music-story.ogg"), file, overwrite: true);
        using var stream = File.OpenRead(file);
        var music = SourceOf(SoundClip.Read(stream));
        music.loop = true;
        music.Time = music.clip!.Length - 5f;
        // At this scale the device takes sound twenty times as fast, so the last 5 seconds pass in
        // about 0.25 s, within the half second of Play.
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, "0.05");
        using var device = Record();
        SDL_ResetHint(SDL_HINT_AUDIO_DISK_TIMESCALE);
        // The current round begins while the file still exists. The file is deleted long before
        // the round ends, so that only opening it for the next round can fail.
        device.Update([music]);
        Thread.Sleep(20);
        File.Delete(file);
        Play(device, music);
        Assert.False(device.IsLost);
    }

    private static AudioSource SourceOf(SoundClip clip)
    {
        var source = new SceneObject("Source").Add<AudioSource>();
        source.clip = clip;
        source.Play();
        return source;
    }

    private static void Play(SdlSound device, params AudioSource[] sources)
    {
        for (var i = 0; i < 50; i++)
        {
            device.Update(sources);
            Thread.Sleep(10);
        }
    }

    private SdlSound Record()
    {
        // The override priority also wins over an environment variable of the same name.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, recording, SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        return Open("disk");
    }

    private static SdlSound Open(string driver)
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, driver, SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        return new SdlSound();
    }

    private int LoudestOfRecording()
    {
        var loudest = 0;
        // The cast to int comes first because Math.Abs throws for short.MinValue when it gets a
        // short.
        foreach (var sample in MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(recording)))
            loudest = Math.Max(loudest, Math.Abs((int)sample));
        return loudest;
    }

    private static SoundClip Clip(string file) => new(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, file)));

    private static List<float> AllOf(SampleReader reader)
    {
        var (all, chunk) = (new List<float>(), new float[1000]);
        while (reader.Read(chunk) is > 0 and var count)
            all.AddRange(chunk.AsSpan(0, count));
        return all;
    }
}
