/*
 * Plays cues through WQSoundManager in simulated time, with a small database of cues and generated
 * one-second sound files. The constructor starts the app, writes the files and creates the
 * managers, and Dispose shuts the app down before it deletes the folder. Tests raise cues, move
 * time on with Run and inspect the sources that Playing returns. They wait for no real time, so
 * the moments they check are exact to a frame of 0.05 seconds.
 */
namespace Shopvane.FrameworkTests;

public sealed class SoundManagerTests : IDisposable
{
    private static readonly string[] Coins = ["copper", "silver", "gold", "pearl", "ruby"];

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly WQSoundManager sounds;

    /// <summary>
    /// Several cues share one file and differ in a single trait. The tests identify a playing cue
    /// by its volume, so changing a volume here can make their checks ambiguous.
    /// </summary>
    private sealed class Cues : WQProtoDatabase
    {
        protected override void Load(OrderedDictionary<string, ProtoData> into)
        {
            into["tap"] = new ProtoSound { soundFiles = ["one"], volume = 0.5f, group = ProtoSoundGroup.fx };
            into["hello"] = new ProtoSound { soundFiles = ["one"], volume = 0.5f, group = ProtoSoundGroup.fx, pitchSpread = 0.1f };
            into["reap"] = new ProtoSound { soundFiles = ["one"], volume = 0.5f, group = ProtoSoundGroup.fx, rises = true };
            into["tune"] = new ProtoSound { soundFiles = ["one"], volume = 0.8f, group = ProtoSoundGroup.music, loop = true };
            into["win"] = new ProtoSound { soundFiles = ["one"], volume = 1f, group = ProtoSoundGroup.fx, forceStinger = true };
            foreach (var coin in Coins)
                into[coin] = new ProtoSound { soundFiles = [coin], volume = 0.3f, group = ProtoSoundGroup.fx };
            into["lose"] = new ProtoSound { soundFiles = ["one"], volume = 0.6f, group = ProtoSoundGroup.fx, forceStinger = true };
        }
    }

    public SoundManagerTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Directory.CreateDirectory(Path.Combine(folder, "sounds"));
        foreach (var file in Coins.Append("one"))
            File.WriteAllBytes(Path.Combine(folder, "sounds", file + ".ogg"), OneSecond());
        Assets.Open(folder);
        new SceneObject("Data").Add<Cues>();
        sounds = new SceneObject("Sounds").Add<WQSoundManager>();
        Run(0.1f);
    }

    public void Dispose()
    {
        App.Shutdown();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ARisingCueClimbsInPitchWhenRepeatedAndResetsAfterAPause()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        // Each number is the pause after a cue. The pitch climbs by two semitones a time: 2^(2/12)
        // is 1.12 and 2^(4/12) is 1.26. The pause of 1.2 seconds after the third then brings the
        // next back to 1.
        Assert.Equal([1f, 1.12f, 1.26f], new[] { 0.2f, 0.2f, 1.2f }.Select(Play));
        Assert.Equal(1f, Play(1.2f));
        // A long series never stays on one note.
        var series = Enumerable.Range(0, 30).Select(_ => Play(0.4f)).ToList();
        Assert.All(series.Zip(series.Skip(1)), static pair => Assert.NotEqual(pair.First, pair.Second));
        // The climb ends just below or at a factor of 2, one octave, even after 30 repeats.
        Assert.InRange(series.Max(), 1.9f, 2f);

        float Play(float pause)
        {
            WQEngineNotifications.RaiseSound("reap");
            // Earlier cues may still be sounding, so the newest is the source with the lowest
            // playing position.
            var pitch = MathF.Round(Playing().MinBy(static source => source.Time)!.pitch, 2);
            Run(pause);
            return pitch;
        }
    }

    [Fact]
    public void SoundsPlayOnlyAfterTheGameHasLoaded()
    {
        // Raised too early, this cue is held back and starts once the game has loaded. The unknown
        // name is ignored.
        WQEngineNotifications.RaiseSound("tap");
        WQEngineNotifications.RaiseSound("no such cue");
        Run(0.1f);
        Assert.Empty(Playing());

        WQEngineNotifications.RaiseGameDidLoad();
        Run(0.05f);
        Assert.Equal(0.5f, Assert.Single(Playing()).volume);

        // The delay of 0.5 seconds lies between the two checks, at 0.4 and 0.6 seconds. Two
        // seconds later the one-second tap has ended, and only the looping tune is left.
        sounds.QueueSoundEvent("tune", 0.5f);
        Run(0.4f);
        Assert.Single(Playing());
        Run(0.2f);
        Assert.Equal(2, Playing().Count);
        Run(2f);
        Assert.Equal("tune", sounds.GetLoopingSounds(ProtoSoundGroup.music)!.Single(s => s != null)!.id);

        WQEngineNotifications.StopSound("tune");
        Assert.Empty(Playing());
        // Of 20 taps 14 start. The added 1 is the place that ordinary sounds don't get, which
        // makes 15.
        Assert.Equal(15, Enumerable.Range(0, 20).Count(_ => sounds.PlaySoundNow("tap")) + 1);
    }

    [Fact]
    public void AStingerMutesOtherSoundsAndThenRestoresTheirVolume()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        sounds.PlaySoundNow("tune");
        var music = Playing().Single();

        sounds.PlaySoundNow("win");
        Run(0.25f);
        // After a quarter of a second the music is partway through its fade from 0.8 to 0.
        Assert.InRange(music.volume, 0.3f, 0.5f);
        // Other sounds can't take the stinger's place; only a second stinger does.
        for (var i = 0; i < 20; i++)
            sounds.PlaySoundNow("tap");
        sounds.PlaySoundNow("lose");
        // Changed during the stinger, the group's volume must not make the music audible, but it
        // must count afterwards: 0.8 times 0.5 gives 0.4.
        sounds.SetGroupVolume(ProtoSoundGroup.music, 0.5f);
        Run(0.4f);
        Assert.Equal(0f, music.volume);
        // The loudest source is now "lose" at 0.6, so "win" at 1 has been replaced although its
        // second wasn't over.
        Assert.Equal(0.6f, Playing().Max(s => s.volume), 3);
        Run(3f);
        Assert.Equal(0.8f * 0.5f, music.volume, 3);
        Assert.Equal(1f, sounds.GetGroupVolume(ProtoSoundGroup.fx));
    }

    [Fact]
    public void ManyCoinsLeaveRoomForANewSound()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        // Three rounds of five coins start 15 sounds within 0.15 seconds, more than the 14 places
        // for ordinary sounds. The new cue must still be heard, and its volume of 0.5 sets it
        // apart from the coins' 0.3.
        for (var i = 0; i < 3; i++)
        {
            foreach (var coin in Coins)
                WQEngineNotifications.RaiseSound(coin);
            Run(0.05f);
        }
        WQEngineNotifications.RaiseSound("hello");
        Assert.Contains(Playing(), static source => source.volume == 0.5f);
    }

    [Fact]
    public void RepeatedSoundsVarySlightlyInPitch()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        for (var i = 0; i < 8; i++)
            sounds.PlaySoundNow("hello");
        var pitches = Playing().ConvertAll(static s => s.pitch);
        Assert.Equal(8, pitches.Distinct().Count());
        // A spread of 0.1 allows pitches from 0.9 to 1.1. The next check asks for more than half
        // that width, so tiny differences don't pass.
        Assert.All(pitches, static pitch => Assert.InRange(pitch, 0.9f, 1.1f));
        Assert.True(pitches.Max() - pitches.Min() > 0.1f);
    }

    [Fact]
    public void MusicResumesWhereItWasStopped()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        sounds.PlaySoundNow("tune");
        Run(0.3f);
        sounds.StopLoopingSound(ProtoSoundGroup.music, "tune");
        // The time spent stopped must not count, so the tune goes on at 0.3 seconds and not at
        // 2.3.
        Run(2f);
        sounds.PlaySoundNow("tune");
        Assert.Equal(0.3f, Playing().Single().Time, 2);
    }

    [Fact]
    public void AStingerDoesNotSilenceMusicWhenEffectsAreMuted()
    {
        WQEngineNotifications.RaiseGameDidLoad();
        sounds.PlaySoundNow("tune");
        sounds.SetGroupMute(ProtoSoundGroup.fx, true);
        sounds.PlaySoundNow("win");
        Run(0.5f);
        // The muted stinger takes no source and starts no fade, which leaves the music alone at
        // its full 0.8.
        Assert.Equal(0.8f, Assert.Single(Playing()).volume);
        Assert.Equal(0f, Sound.Volume);
    }

    /// <summary>
    /// Builds just enough of an Ogg Vorbis file to give it a length, without any audio. The sample
    /// rate at byte 40 is 1000. The second page starts at byte 58, and its end position, six bytes
    /// further on, is 1000 samples, which makes one second.
    /// </summary>
    private static byte[] OneSecond()
    {
        var file = new byte[72];
        "OggS"u8.CopyTo(file);
        "\u0001vorbis"u8.CopyTo(file.AsSpan(28));
        BitConverter.TryWriteBytes(file.AsSpan(40), 1000);
        "OggS"u8.CopyTo(file.AsSpan(58));
        BitConverter.TryWriteBytes(file.AsSpan(64), 1000L);
        return file;
    }

    private static void Run(float seconds)
    {
        // The small margin keeps rounding errors in the sum from adding a frame: 0.1 seconds gives
        // two frames, at 0 and 0.05.
        for (var t = 0f; t < seconds - 0.001f; t += 0.05f)
            App.Frame(0.05f);
    }

    private static List<AudioSource> Playing() => SceneObject.FindAll<AudioSource>().FindAll(s => s.IsPlaying);
}
