using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>
/// Decodes playing sounds ahead of time and lets SDL mix them. This has a thread of its own: sound must not break off during a
/// slow frame, and no frame may wait for a sound, since reading the head of a file alone takes half a frame.
/// </summary>
internal sealed unsafe class SdlSound : ISoundDevice, IDisposable
{
    private const float SecondsDecodedAhead = 1f;

    /// <summary>How long loops fade in, and how long a sound that is cut off fades out so that it doesn't crackle. Less than <see cref="Ahead"/>.</summary>
    private const float FadeSeconds = 0.4f;

    /// <summary>How long a sound takes from silence to full volume or back when its volume changes suddenly.</summary>
    private const float TurnSeconds = 0.1f;

    private const double SecondsToStall = 2.0;

    private const int ChunkSamples = 8192;

    /// <summary>
    /// A tune is only searched for multiples of this many seconds, and not near its end. After a search for some places between them, the file reader would
    /// read without end. A test tries them in all tunes.
    /// </summary>
    internal const int SecondsBetweenPlaces = 5;

    /// <summary>For how long the game may stand still while the loudspeaker is opened.</summary>
    private static readonly TimeSpan MostWait = TimeSpan.FromSeconds(0.25);

    /// <summary>How often to look whether a voice needs more. Each look wakes the processor.</summary>
    private static readonly TimeSpan LookInterval = TimeSpan.FromSeconds(0.1);

    private readonly List<Voice> voices = [];
    private readonly float[] chunk = new float[ChunkSamples];
    private readonly ShortSounds shortSounds = new();

    /// <summary>Voices that have ended. The decoding thread disposes them, because it may still be busy with one.</summary>
    private readonly ConcurrentQueue<Voice> ended = new();

    /// <summary>Held while the list of voices is changed, never while something is decoded.</summary>
    private readonly Lock gate = new();

    /// <summary>Wakes the decoding thread before its next look.</summary>
    private readonly AutoResetEvent changed = new(initialState: false);
    private readonly Thread decoder;

    /// <summary>Gives 0 on a computer without a loudspeaker.</summary>
    private readonly Task<SDL_AudioDeviceID> opening;
    private volatile bool isClosed;

    public SdlSound()
    {
        // SDL's own choice is half of that. Where drawing keeps all processors busy, the loudspeaker then often ran out of samples.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048");
        // With PulseAudio, WakeSdl then finds a device even on a computer without a microphone.
        SDL_SetHint(SDL_HINT_AUDIO_INCLUDE_MONITORS, "1");
        opening = new Task<SDL_AudioDeviceID>(Open);
        // On Linux, SDL waits for the sound service, which may hang or still be starting. The game goes on silently meanwhile.
        if (OperatingSystem.IsLinux())
            opening.Start();
        else
            opening.RunSynchronously();
        opening.Wait(MostWait);
        // SDL also announces the loudspeakers that it has just found. One that can't be opened would be tried again and again.
        SDL_PumpEvents();
        SDL_FlushEvent(SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
        decoder = new Thread(DecodeAhead) { Name = "Sound", IsBackground = true };
        decoder.Start();
    }

    /// <summary>Whether the system's sound service has still to answer.</summary>
    public bool IsOpening => !opening.IsCompleted;

    /// <summary>
    /// Whether the loudspeaker is gone, or there never was one. SDL itself waits for the next one, but sometimes misses it, and always does
    /// when the system's sound service was restarted.
    /// </summary>
    public bool IsLost
    {
        get
        {
            if (IsOpening)
                return false;
            if (IsStalled)
                return true;
            var name = SDL_GetAudioDeviceName(opening.Result);
            using var all = SDL_GetAudioPlaybackDevices();
            for (var i = 0; i < all?.Count; i++)
                if (SDL_GetAudioDeviceName(all[i]) == name)
                    return false;
            return true;
        }
    }

    /// <summary>Whether the loudspeaker takes no more of what plays. With PipeWire, nothing else tells that the sound service was restarted.</summary>
    private bool IsStalled
    {
        get
        {
            using var _ = gate.EnterScope();
            return voices.Exists(static v => v.IsStalled);
        }
    }

    public void Update(IReadOnlyList<AudioSource> playing)
    {
        using var _ = gate.EnterScope();
        if (IsOpening || opening.Result == 0)
            return;
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (!voice.IsOpen)
                continue;
            var rings = voice.Source != null && voice.Restarts == voice.Source.Restarts;
            if (rings && (Contains(playing, voice.Source!) || SDL_GetAudioStreamAvailable(voice.Stream) > 0))
                continue;
            if (FadeOut(voice))
                continue;
            ended.Enqueue(voice);
            changed.Set();
            voices.RemoveAt(i);
        }
        foreach (var source in playing)
        {
            var voice = Find(source);
            if (voice is null)
            {
                voices.Add(new Voice(source, shortSounds));
                changed.Set();
                continue;
            }
            if (!voice.IsOpen || voice.Reader is null)
                continue;
            voice.Loudness = Maths.MoveTowards(voice.Loudness, source.Loudness, Clock.UnscaledDelta / TurnSeconds);
            voice.Fade = MathF.Min(1f, voice.Fade + Clock.UnscaledDelta / FadeSeconds);
            Adjust(voice);
        }
    }

    public void Dispose()
    {
        isClosed = true;
        changed.Set();
        decoder.Join();
        foreach (var voice in voices.Concat(ended))
            voice.Dispose();
        var closing = Task.Run(() => SDL_CloseAudioDevice(opening.Result));
        while (!closing.Wait(LookInterval))
            WakeSdl();
        // Lets SDL take note of devices that have just gone. It would crash if it did so after the end.
        SDL_PumpEvents();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static SDL_AudioDeviceID Open()
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device == 0)
            Log.Info("No sound: " + SDL_GetError());
        return device;
    }

    /// <summary>
    /// With PulseAudio, SDL's thread sleeps until it hears from the sound service. If it misses the service's end, or that it is to close the loudspeaker, it
    /// sleeps for good. Any attempt to open a device wakes it. This one asks for an impossible format, so that it always fails and nothing is recorded.
    /// </summary>
    private static void WakeSdl()
    {
        if (SDL_GetCurrentAudioDriver() != "pulseaudio")
            return;
        using var recorders = SDL_GetAudioRecordingDevices();
        var impossible = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 1, freq = int.MaxValue };
        if (recorders?.Count > 0)
            SDL_CloseAudioDevice(SDL_OpenAudioDevice(recorders[0], &impossible));
    }

    private static bool Contains(IReadOnlyList<AudioSource> playing, AudioSource source)
    {
        for (var i = 0; i < playing.Count; i++)
            if (ReferenceEquals(playing[i], source))
                return true;
        return false;
    }

    private Voice? Find(AudioSource source)
    {
        foreach (var voice in voices)
            if (ReferenceEquals(voice.Source, source) && voice.Restarts == source.Restarts)
                return voice;
        return null;
    }

    /// <summary>Makes a voice quieter; false when there is nothing left to fade.</summary>
    private static bool FadeOut(Voice voice)
    {
        voice.Fade -= Clock.UnscaledDelta / FadeSeconds;
        if (voice.Fade <= 0f || voice.Stream == null || SDL_GetAudioStreamAvailable(voice.Stream) <= 0)
            return false;
        SDL_SetAudioStreamGain(voice.Stream, voice.Loudness * voice.Fade);
        return true;
    }

    private void Adjust(Voice voice)
    {
        SDL_SetAudioStreamGain(voice.Stream, voice.Loudness * voice.Fade);
        SDL_SetAudioStreamFrequencyRatio(voice.Stream, voice.Pitch = Math.Clamp(voice.Source.pitch, 0.01f, 100f));
        Hold(voice, voice.Source.IsHeld);
    }

    private void Hold(Voice voice, bool held)
    {
        if (voice.IsBound == !held)
            return;
        voice.IsBound = !held;
        if (held)
            SDL_UnbindAudioStream(voice.Stream);
        else
            SDL_BindAudioStream(opening.Result, voice.Stream);
    }

    private void DecodeAhead()
    {
        if (opening.Result == 0)
            return;
        while (!isClosed)
        {
            while (ended.TryDequeue(out var voice))
                voice.Dispose();
            Voice? next;
            lock (gate)
                next = voices.Find(static v => !v.IsOpen) ?? voices.Find(static v => v.IsBehind);
            if (next is null)
            {
                WakeSdl();
                changed.WaitOne(LookInterval);
                continue;
            }
            if (next.IsOpen)
                next.Decode(chunk);
            else
                Begin(next);
        }
    }

    private void Begin(Voice voice)
    {
        voice.Open();
        // A short sound is in memory and gets all that it needs for now. Tunes that begin with it would keep it waiting for more, and it would break off.
        do
            voice.Decode(chunk);
        while (voice.IsShort && voice.IsBehind);
        lock (gate)
        {
            voice.IsOpen = true;
            if (voice.Reader is not null)
                Adjust(voice);
        }
    }

    /// <summary>The sound of one source since it last began.</summary>
    private sealed class Voice : IDisposable
    {
        public readonly AudioSource Source;
        public readonly int Restarts;

        /// <summary>Whether the clip is open. Until then the voice belongs to the decoding thread.</summary>
        public bool IsOpen;
        public bool IsBound;

        private readonly SoundClip clip;
        private readonly ShortSounds shortSounds;
        private readonly bool isLoop;
        private readonly float start;
        private bool isAtEnd;

        /// <summary>When the loudspeaker last needed more of it.</summary>
        private double decodedAt;

        /// <summary>How far it has faded in, and its volume apart from that.</summary>
        public float Fade, Loudness;

        public float Pitch = 1f;

        /// <summary>How many samples per channel have been decoded since the clip last began.</summary>
        private long given;

        /// <summary>How many of them come before the place where the source starts.</summary>
        private long skipped;

        public Voice(AudioSource source, ShortSounds shortSounds)
        {
            this.shortSounds = shortSounds;
            Source = source;
            Restarts = source.Restarts;
            clip = source.clip!;
            isLoop = source.loop;
            start = source.Time;
            Loudness = source.Loudness;
            Fade = isLoop ? 0f : 1f;
        }

        public SDL_AudioStream* Stream { get; private set; }

        public SampleReader? Reader { get; private set; }

        public bool IsShort => Reader is not (null or OggReader);

        public bool IsBehind =>
            Reader is not null && !isAtEnd
            && SDL_GetAudioStreamQueued(Stream) < Reader.Rate * Reader.Channels * sizeof(float) * SecondsDecodedAhead * Math.Max(1f, Pitch);

        public bool IsStalled => IsBound && !isAtEnd && Clock.RealTime - decodedAt > SecondsToStall;

        public void Open()
        {
            if (!TryBegin(start))
                return;
            var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = Reader!.Channels, freq = Reader.Rate };
            // Without a format for its output, a stream would lose whatever it gets before it is bound, which is the beginning.
            Stream = SDL_CreateAudioStream(&spec, &spec);
        }

        /// <summary>Decodes the next part and hands it to SDL.</summary>
        public void Decode(float[] chunk)
        {
            if (Reader is null)
                return;
            decodedAt = Clock.RealTime;
            var count = Reader.Read(chunk);
            var unheard = (int)Math.Clamp(skipped - given, 0, count / Reader.Channels) * Reader.Channels;
            given += count / Reader.Channels;
            if (count > 0)
            {
                fixed (float* samples = chunk)
                    SDL_PutAudioStreamData(Stream, (nint)(samples + unheard), (count - unheard) * sizeof(float));
            }
            else if (!isLoop || given == 0 || !TryBegin(0f))
            {
                SDL_FlushAudioStream(Stream);
                isAtEnd = true;
            }
        }

        public void Dispose()
        {
            Reader?.Dispose();
            if (Stream != null)
                SDL_DestroyAudioStream(Stream);
        }

        /// <summary>False when the clip can't be read. That may also happen to music that has played before: each round opens its file again.</summary>
        private bool TryBegin(float seconds)
        {
            try
            {
                Restart();
                SkipTo((long)(seconds * Reader!.Rate));
                return true;
            }
            catch (Exception e) when (OggReader.IsDamage(e))
            {
                Log.Warning($"{clip} cannot be played: {e.Message}");
                Reader = null;
                return false;
            }
        }

        /// <summary>Leaves out what comes before. Tunes are searched, as other sounds would break off while a minute of music is decoded.</summary>
        private void SkipTo(long sample)
        {
            skipped = sample;
            if (Reader is not OggReader file)
                return;
            var step = SecondsBetweenPlaces * file.Rate;
            var near = Math.Min(sample, file.Length / file.Channels - step) / step * step;
            if (near <= 0)
                return;
            if (file.Seek(near))
                given = near;
            else
                Restart();
        }

        /// <summary>Opens the clip again: seeking back to its start would lose the first samples.</summary>
        private void Restart()
        {
            Reader?.Dispose();
            Reader = clip.Length > ShortSounds.Longest ? new OggReader(clip) : shortSounds.Open(clip);
            given = 0;
        }
    }
}
