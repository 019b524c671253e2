namespace Economy;

/// <summary>Tells when something regular is due. Time also passes while the game is paused: whatever fell due meanwhile is due once afterwards.</summary>
internal sealed class EconomyTimer
{
    private double next = double.PositiveInfinity;

    /// <summary>In seconds; 0 or less for never.</summary>
    public double Interval { get; private set; }

    public bool IsRunning => next < double.PositiveInfinity;

    /// <summary>It is first due after one interval.</summary>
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
