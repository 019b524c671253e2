namespace Shopvane.Engine;

/// <summary>The computer's clocks, set ahead: a journey in the window does not wait for hours.</summary>
internal sealed class ShiftedClock : ClockSource
{
    private double ahead;

    public override double RealSeconds => base.RealSeconds + ahead;

    public override DateTime UtcNow => base.UtcNow.AddSeconds(ahead);

    public void Advance(double seconds) => ahead += seconds;
}
