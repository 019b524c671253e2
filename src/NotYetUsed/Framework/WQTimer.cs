namespace Shopvane;

/// <summary>Adds the time until it is disposed to a total of <see cref="WQTimers"/>.</summary>
public sealed class WQTimer(string label) : IDisposable
{
    private readonly double start = Clock.RealTime;

    public void Dispose() => WQTimers.AddTime(label, (int)((Clock.RealTime - start) * 1000.0));
}
