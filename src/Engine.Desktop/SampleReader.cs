namespace Shopvane.Engine.Desktop;

/// <summary>Gives a clip's samples from the first to the last, those of all channels in turn.</summary>
internal abstract class SampleReader(int rate, int channels) : IDisposable
{
    /// <summary>Samples per second in one channel.</summary>
    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>Reads the next samples and returns their number. 0 at the end, or where a file is damaged.</summary>
    public abstract int Read(float[] chunk);

    public virtual void Dispose() { }
}
