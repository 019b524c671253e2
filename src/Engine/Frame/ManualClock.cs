namespace Shopvane.Engine;

/// <summary>A clock that moves only when told: tests step it with the frames, or jump ahead by hours.</summary>
public sealed class ManualClock(DateTime start) : ClockSource
{
    private double seconds;

    public override double RealSeconds => seconds;

    public override DateTime UtcNow => start.AddTicks((long)(seconds * TimeSpan.TicksPerSecond));

    public override void Advance(double by) => seconds += by;
}
