using System.Diagnostics;

namespace Shopvane.Engine;

/// <summary>The computer's own clocks, which developers and tests can set ahead.</summary>
public class ClockSource
{
    private static readonly long Began = Stopwatch.GetTimestamp();

    private double ahead;

    public virtual double RealSeconds => Stopwatch.GetElapsedTime(Began).TotalSeconds + ahead;

    public virtual DateTime UtcNow => DateTime.UtcNow.AddSeconds(ahead);

    public virtual void Advance(double seconds) => ahead += seconds;
}
