namespace Shopvane.Engine;

/// <summary>A clock that moves only when told: tests step it with the frames, or jump ahead by hours.</summary>
public sealed class ManualClock(DateTime start) : ClockSource
{
    private double seconds;

    /// <summary>How far the date was set back. The seconds since the start go on regardless, as on a real computer.</summary>
    private double behind;

    public override double RealSeconds => seconds;

    public override DateTime UtcNow => start.AddTicks((long)((seconds - behind) * TimeSpan.TicksPerSecond));

    public override void Advance(double by)
    {
        if (by < 0.0)
            behind -= by;
        else
            seconds += by;
    }
}
