namespace Shopvane.Engine.Desktop;

/// <summary>Gives a clip's samples from the first to the last, those of all channels in turn.</summary>
internal abstract class SampleReader(int rate, int channels) : IDisposable
{
    /// <summary>Samples of one channel in a second.</summary>
    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>How many there were. 0 at the end, which is also where a damaged file stops.</summary>
    public abstract int Read(float[] chunk);

    public virtual void Dispose() { }
}
