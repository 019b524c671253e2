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

    /// <summary>The furthest that the date has been ahead of the steady clock.</summary>
    private TimeSpan furthest = TimeSpan.MinValue;

    public virtual double RealSeconds => Steady() - Began + ahead;

    /// <summary>
    /// Follows the computer's date, but never back: whatever the game waits for would take that much longer. From the next start on, the date counts again.
    /// </summary>
    public virtual DateTime UtcNow
    {
        get
        {
            // In this order, a pause between the two can't put the date ahead.
            var date = Date.AddSeconds(ahead);
            var steady = DateTime.UnixEpoch.AddSeconds(RealSeconds);
            if (date - steady > furthest)
                furthest = date - steady;
            return steady + furthest;
        }
    }

    protected virtual DateTime Date => DateTime.UtcNow;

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
