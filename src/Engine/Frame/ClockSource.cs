using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>The computer's own clocks, which developers and tests can set ahead.</summary>
public class ClockSource
{
    /// <summary>The id of the system clock that runs on while the computer sleeps. On these systems .NET's own clock leaves that time out.</summary>
    private static readonly int? Sleepless = OperatingSystem.IsLinux() ? 7 : OperatingSystem.IsMacOS() ? 6 : null;

    private static readonly double Began = Steady();

    private double ahead;

    public virtual double RealSeconds => Steady() - Began + ahead;

    public virtual DateTime UtcNow => DateTime.UtcNow.AddSeconds(ahead);

    public virtual void Advance(double seconds) => ahead += seconds;

    private static double Steady() => Sleepless is { } clock && ReadClock(clock, out var time) == 0
        ? time.Seconds + time.Nanoseconds / 1e9
        : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out SystemTime time);

    private struct SystemTime
    {
        public nint Seconds, Nanoseconds;
    }
}
