namespace Economy;

/// <summary>
/// Says when something is due that is done every so often. Its time goes on while the game pauses: what fell due meanwhile is due once,
/// at the return.
/// </summary>
internal sealed class EconomyTimer
{
    private double next = double.PositiveInfinity;

    /// <summary>Seconds; 0 and less for never.</summary>
    public double Interval { get; private set; }

    public bool IsRunning => next < double.PositiveInfinity;

    /// <summary>The first time comes after one interval.</summary>
    public void Start(double interval)
    {
        Interval = interval;
        next = interval > 0 ? Clock.RealTime + interval : double.PositiveInfinity;
    }

    public void Stop() => next = double.PositiveInfinity;

    public bool IsDue()
    {
        if (Clock.RealTime < next)
            return false;
        next = Clock.RealTime + Interval;
        return true;
    }
}
