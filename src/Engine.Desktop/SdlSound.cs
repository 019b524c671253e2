using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>Decodes what plays a little ahead and lets SDL mix it.</summary>
internal sealed unsafe class SdlSound : ISoundDevice, IDisposable
{
    /// <summary>Seconds decoded ahead: so much at once, and more bit by bit, so that sound outlasts the long frame in which a place loads.</summary>
    private const float Ahead = 0.5f, FarAhead = 2f;

    private const int BitsAFrame = 2;

    /// <summary>Loops fade in, and whatever is cut fades out: it would crack. Less than what is decoded ahead.</summary>
    private const float FadeSeconds = 0.4f;

    /// <summary>From silent to full or back, when a volume changes at once.</summary>
    private const float TurnSeconds = 0.1f;

    private const int ChunkSamples = 8192;

    private readonly SDL_AudioDeviceID device;
    private readonly List<Voice> voices = [];
    private readonly float[] chunk = new float[ChunkSamples];

    private SdlSound(SDL_AudioDeviceID device) => this.device = device;

    /// <summary>Null on a computer without a sound card.</summary>
    public static SdlSound? Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device != 0)
            return new SdlSound(device);
        Log.Info("No sound: " + SDL_GetError());
        return null;
    }

    public void Update(IReadOnlyList<AudioSource> playing)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            var rings = voice.Source != null && voice.Round == voice.Source.Round;
            if (rings && (Contains(playing, voice.Source!) || SDL_GetAudioStreamAvailable(voice.Stream) > 0))
                continue;
            if (FadeOut(voice))
                continue;
            voice.Dispose();
            voices.RemoveAt(i);
        }
        foreach (var source in playing)
        {
            var voice = Find(source);
            if (voice is null)
                voices.Add(voice = new Voice(source));
            if (voice.Reader is null)
                continue;
            Hold(voice, source.IsHeld);
            voice.Loudness = Maths.MoveTowards(voice.Loudness, source.Loudness, Clock.UnscaledDelta / TurnSeconds);
            voice.Fade = MathF.Min(1f, voice.Fade + Clock.UnscaledDelta / FadeSeconds);
            SDL_SetAudioStreamGain(voice.Stream, voice.Loudness * voice.Fade);
            SDL_SetAudioStreamFrequencyRatio(voice.Stream, Math.Clamp(source.pitch, 0.01f, 100f));
            Fill(voice, source);
        }
    }

    public void Pause(bool paused)
    {
        if (paused)
            SDL_PauseAudioDevice(device);
        else
            SDL_ResumeAudioDevice(device);
    }

    public void Dispose()
    {
        foreach (var voice in voices)
            voice.Dispose();
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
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
            if (ReferenceEquals(voice.Source, source) && voice.Round == source.Round)
                return voice;
        return null;
    }

    /// <summary>False when there is nothing left to fade.</summary>
    private static bool FadeOut(Voice voice)
    {
        voice.Fade -= Clock.UnscaledDelta / FadeSeconds;
        if (voice.Fade <= 0f || voice.Stream == null || SDL_GetAudioStreamAvailable(voice.Stream) <= 0)
            return false;
        SDL_SetAudioStreamGain(voice.Stream, voice.Loudness * voice.Fade);
        return true;
    }

    private void Hold(Voice voice, bool held)
    {
        if (voice.IsBound == !held)
            return;
        voice.IsBound = !held;
        if (held)
            SDL_UnbindAudioStream(voice.Stream);
        else
            SDL_BindAudioStream(device, voice.Stream);
    }

    private void Fill(Voice voice, AudioSource source)
    {
        var channels = voice.Reader!.Channels;
        var second = voice.Reader.SampleRate * Math.Max(1f, source.pitch) * channels * sizeof(float);
        for (var i = 0; !voice.IsAtEnd && SDL_GetAudioStreamQueued(voice.Stream) < second * (i < BitsAFrame ? FarAhead : Ahead); i++)
        {
            // The last block of a file holds more than belongs to it, which would be a gap in a loop.
            var left = (int)Math.Min(voice.Reader.TotalSamples - voice.Given, ChunkSamples / channels);
            var count = left <= 0 ? 0 : voice.Reader.ReadSamples(chunk, 0, left * channels);
            voice.Given += count / channels;
            if (count > 0)
            {
                fixed (float* samples = chunk)
                    SDL_PutAudioStreamData(voice.Stream, (nint)samples, count * sizeof(float));
            }
            else if (source.loop && voice.Given > 0)
            {
                voice.Restart();
            }
            else
            {
                SDL_FlushAudioStream(voice.Stream);
                voice.IsAtEnd = true;
            }
        }
    }

    /// <summary>One source since it last began.</summary>
    private sealed class Voice : IDisposable
    {
        public readonly AudioSource Source;
        public readonly int Round;
        public readonly SDL_AudioStream* Stream;
        public bool IsBound, IsAtEnd;

        /// <summary>How far it has faded in, and how loud it is then.</summary>
        public float Fade, Loudness;

        /// <summary>Samples of this round through the clip that went to SDL.</summary>
        public long Given;

        public Voice(AudioSource source)
        {
            Source = source;
            Round = source.Round;
            Loudness = source.Loudness;
            Fade = source.loop ? 0f : 1f;
            try
            {
                Restart();
                if (source.Time > 0f)
                {
                    Reader!.SeekTo(TimeSpan.FromSeconds(source.Time));
                    Given = Reader.SamplePosition;
                }
            }
            catch (Exception e) when (e is InvalidDataException or ArgumentException or InvalidOperationException or IOException)
            {
                Log.Warning($"{source.clip} cannot be played: {e.Message}");
                Reader = null;
                return;
            }
            var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = Reader!.Channels, freq = Reader.SampleRate };
            Stream = SDL_CreateAudioStream(&spec, null);
        }

        public VorbisReader? Reader { get; private set; }

        /// <summary>Reads the clip anew: seeking back to its start would lose the first samples.</summary>
        public void Restart()
        {
            Reader?.Dispose();
            Reader = new VorbisReader(new MemoryStream(Source.clip!.File, false), true);
            Given = 0;
        }

        public void Dispose()
        {
            Reader?.Dispose();
            if (Stream != null)
                SDL_DestroyAudioStream(Stream);
        }
    }
}
