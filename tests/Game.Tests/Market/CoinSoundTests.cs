/*
 * Checks by frequency analysis that the coin sound, at each of its five pitches, fits the market's
 * music.
 */
using System.Numerics;
using NVorbis;

namespace Shopvane.MarketTests;

public sealed class CoinSoundTests : IDisposable
{
    public CoinSoundTests()
    {
        App.Begin();
        Assets.Open(Assets.FindFolder());
    }

    public void Dispose() => App.Shutdown();

    /// <summary>The tune moves between C, F and G major. They share the notes C, D, E, G and A.</summary>
    [Fact]
    public void CoinsRingInEveryKeyOfTheMarketsTune()
    {
        using var file = new VorbisReader(Assets.Load<SoundClip>("Sounds/coin")!.Open());
        // Samples of all channels alternate in one array, so the frequency below is divided by the
        // channel count as well.
        var samples = new float[file.TotalSamples * file.Channels];
        file.ReadSamples(samples, 0, samples.Length);
        // Measures 48 semitones from key 60 up, with key 69 at 440 Hz, and keeps the two
        // strongest.
        var heard = Enumerable.Range(60, 48)
            .OrderByDescending(key => Strength(samples, 440.0 * Math.Pow(2.0, (key - 69) / 12.0) / file.SampleRate / file.Channels)).Take(2);
        // PitchOf is a ratio of frequencies; 12 * log2 turns it into semitones. A ratio of 1.5
        // gives 7, so a G (79) becomes 86, and 86 % 12 = 2 is a D.
        Assert.All(heard, key => Assert.All(Enumerable.Range(0, 5), note =>
            Assert.Contains((key + (int)MathF.Round(12f * MathF.Log2(SuperMarket.PitchOf(note)))) % 12, new[] { 0, 2, 4, 7, 9 })));
    }

    private static double Strength(float[] samples, double turnsPerSample)
    {
        var sum = Complex.Zero;
        for (var i = 0; i < samples.Length; i++)
            sum += samples[i] * Complex.FromPolarCoordinates(1.0, Math.Tau * turnsPerSample * i);
        return sum.Magnitude;
    }
}
