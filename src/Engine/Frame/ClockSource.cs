using System.Diagnostics;

namespace Shopvane.Engine;

/// <summary>The computer's own clocks.</summary>
public class ClockSource
{
    private static readonly long Began = Stopwatch.GetTimestamp();

    public virtual double RealSeconds => Stopwatch.GetElapsedTime(Began).TotalSeconds;

    public virtual DateTime UtcNow => DateTime.UtcNow;
}
