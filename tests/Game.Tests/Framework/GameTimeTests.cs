/*
 * Pins down how WQTime turns seconds into text, rounds durations, and finds the limits of a day.
 * The clock behind it is set by the tests, through Clock.TimeZone and Clock.Source, so the results
 * don't depend on the computer's own time.
 */
namespace Shopvane.FrameworkTests;

public sealed class GameTimeTests : GameTest
{
    /// <summary>
    /// A unit carries over only once it is exceeded: 60 stays 60 seconds, while 61 becomes 1 minute
    /// and 1 second. Days appear only beyond 24 hours, and negative durations count as zero.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00:00")]
    [InlineData(60, "00:00:60")]
    [InlineData(61, "00:01:01")]
    [InlineData(3600, "00:60:00")]
    [InlineData(3601, "01:00:01")]
    [InlineData(36000, "10:00:00")]
    [InlineData(86400, "24:00:00")]
    [InlineData(90061, "1:01:01:01")]
    [InlineData(-5, "00:00:00")]
    public void DurationsAreFormattedAsClockTime(int seconds, string text) => Assert.Equal(text, WQTime.SecondsAsFormattedNormal(seconds));

    [Theory]
    [InlineData(0, "", "")]
    [InlineData(61, "1分1秒", "1m1s")]
    [InlineData(3600, "60分", "60m")]
    [InlineData(86400, "24时", "24h")]
    [InlineData(90061, "1天1时1分1秒", "1d1h1m1s")]
    public void DurationsAreAbbreviatedInChineseAndEnglish(int seconds, string chinese, string other)
    {
        Assert.Equal(chinese, WQTime.SecondsAsFormattedStringNew(seconds));
        Assert.Equal(other, WQTime.SecondsAsFormattedStringNew(seconds, (int)SystemLanguage.English));
    }

    /// <summary>
    /// Units that are zero use up no part: 86461 is 1 day, 0 hours, 1 minute and 1 second, so two
    /// parts leave 86400 + 60. A whole day is kept even with 0 parts.
    /// </summary>
    [Theory]
    [InlineData(90061, 2, 90000)]
    [InlineData(90061, 0, 86400)]
    [InlineData(3661, 1, 3600)]
    [InlineData(3661, 0, 0)]
    [InlineData(86461, 2, 86460)]
    [InlineData(3661, int.MaxValue, 3661)]
    public void RoundingADurationKeepsOnlyItsLargestUnits(int seconds, int parts, int left) => Assert.Equal(left, WQTime.LargestParts(seconds, parts));

    /// <summary>In this time zone, summer time begins on 1 May and ends on 2 May.</summary>
    [Theory]
    [InlineData(0, 23)]
    [InlineData(1, 25)]
    [InlineData(2, 24)]
    public void DayLengthFollowsDaylightSavingChanges(int daysLater, int hours)
    {
        // TransitionTime demands a time of day on 1 January of year 1, and the rule's own limits
        // must be plain dates.
        var (night, year) = (new DateTime(1, 1, 1, 3, 0, 0), new DateTime(2026, 1, 1));
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            year, year.AddYears(1).AddDays(-1), TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(night, 5, 1), TimeZoneInfo.TransitionTime.CreateFixedDateRule(night, 5, 2));
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("short", TimeSpan.Zero, "short", "short", "summer", [summer]);
        Clock.Source.Advance(daysLater * WQTime.DAY);
        Assert.Equal(hours * WQTime.HOUR, WQTime.DayEndSeconds() - WQTime.DayStartSeconds());
    }

    [Fact]
    public void ServerTimeIsTrackedButDaysFollowThePlayersTimeZone()
    {
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("+8", TimeSpan.FromHours(8), "+8", "+8");
        var now = WQTime.CurrentUnix();
        Assert.Equal(now, WQTime.ServerTimeUnix());
        // The server's time is passed in milliseconds. It runs 90 seconds ahead here, so a moment
        // 100 seconds away is 10 seconds away by server time.
        WQTime.setServerTime((now + 90) * 1000);
        Assert.Equal(now + 90, WQTime.ServerTimeUnix());
        Assert.Equal(now, WQTime.CurrentUnix());
        Assert.Equal(10f, WQTime.SecondsUntil(now + 100, useServerTime: true));

        // Here the player's local time is 16:00.
        Assert.Equal(-28800, WQTime.timeZoneOffset());
        // 16 hours of the local day have passed and 8 remain.
        Assert.Equal(now - 16 * 3600, WQTime.DayStartSeconds());
        Assert.Equal(8 * 3600f, WQTime.SecondsUntilTomorrow());
        Assert.Equal(now, WQTime.getTimestamp("2026-05-01 16:00"));
        Assert.Equal(now, WQTime.FromFacebookTime("2026-05-01T08:00:00+0000"));
        Assert.Equal(0, WQTime.FromFacebookTime("yesterday"));
    }
}
