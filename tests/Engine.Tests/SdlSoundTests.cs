using System.Runtime.InteropServices;
using Shopvane.Engine.Desktop;
using static SDL.SDL3;

namespace Shopvane.Tests;

/// <summary>What a loudspeaker would get is written to a file.</summary>
public sealed class SdlSoundTests : EngineTest
{
    private readonly string recording = Path.GetTempFileName();

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(recording);
    }

    [Fact]
    public void AShortSoundIsHeardFromItsBeginning()
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, recording, SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        using (var device = SdlSound.Open()!)
        {
            // A knock, and hardly anything after its first twentieth of a second.
            var tap = new SceneObject("Tap").Add<AudioSource>();
            tap.clip = new SoundClip(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "tap.ogg")));
            tap.Play();
            for (var i = 0; i < 50; i++)
            {
                device.Update([tap]);
                Thread.Sleep(10);
            }
        }
        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(recording));
        var loudest = 0;
        foreach (var sample in samples)
            loudest = Math.Max(loudest, Math.Abs((int)sample));
        Assert.InRange(loudest, short.MaxValue / 2, short.MaxValue - 1);
    }
}
