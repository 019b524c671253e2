namespace Shopvane.Tests;

public sealed class ClockTests : EngineTest
{
    [Fact]
    public void LongFramesAreCappedAndFrameTimeIsFixedWhileCapturing()
    {
        Frames(1, 5f);
        Assert.Equal(0.1f, Clock.Delta);
        Clock.LongestFrame = 0.5f;
        Frames(1, 5f);
        Assert.Equal(0.5f, Clock.Delta);
        Assert.InRange(Clock.FixedTime, 0.55, 0.601);

        Clock.CaptureRate = 25;
        Frames(1, 0.3f);
        Assert.Equal(0.04f, Clock.Delta);
        Clock.TimeScale = 0.5f;
        Frames(1, 0.3f);
        Assert.Equal((0.02f, 4), (Clock.Delta, Clock.CompletedFrames));
    }

    [Fact]
    public void TheGameFollowsTheComputersDateOnlyAhead()
    {
        var computer = new ComputerWithDate { Now = new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc) };
        var start = computer.UtcNow;
        foreach (var (hours, expected) in (ReadOnlySpan<(int, int)>)[(0, 0), (8, 8), (-16, 8), (10, 8), (6, 8), (1, 9)])
        {
            computer.Now = computer.Now.AddHours(hours);
            Assert.Equal(expected, (computer.UtcNow - start).TotalHours, 0.01);
        }
    }

    [Fact]
    public void TheTimeZoneFollowsAPlayerWhoTravels()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only Windows itself can change its time zone");
        Assert.NotEqual(9, Clock.TimeZone.BaseUtcOffset.Hours);
        var home = Environment.GetEnvironmentVariable("TZ");
        try
        {
            Environment.SetEnvironmentVariable("TZ", "Asia/Tokyo");
            Clock.FollowTimeZone();
            Background.Finish();
            Frames(1);
            Assert.Equal(17, Clock.LocalNow.Hour);
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", home);
            TimeZoneInfo.ClearCachedData();
        }
    }

    private sealed class ComputerWithDate : ClockSource
    {
        public DateTime Now { get; set; }

        protected override DateTime Date => Now;
    }
}
