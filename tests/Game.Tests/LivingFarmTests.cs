/*
 * Sets the clock of the farm and checks light, windows and music, then tries dates against the
 * snow's calendar.
 */
using System.Numerics;

namespace Shopvane.Tests;

/// <summary>What makes the farm live without the player's doing.</summary>
public sealed class LivingFarmTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AtNightTheFarmIsDarkItsWindowsAreLitAndTheMusicIsCalm()
    {
        game.GoToTheFarm();
        var day = SceneObject.FindFirst<DayNightCycle>()!;
        var windows = DayNightCycle.NightTimeWindowGlow;
        Assert.Equal((0f, false, Color.White), (windows.GetColor("_Tint").A, DayNightCycle.IsNight, Camera.Main!.shade));

        day.Hour = 23f;
        // Half the lighting time must already bring the glow to at least 0.9.
        game.Run(day.timeToLightUp / 2f);
        Assert.InRange(windows.GetColor("_Tint").A, 0.9f, 1f);
        Assert.True(Camera.Main.shade.R < 0.7f);
        Assert.Equal("sndMusicNight", Music());

        day.Hour = 9f;
        game.Run(1f);
        Assert.Equal((0f, false), (windows.GetColor("_Tint").A, DayNightCycle.IsNight));
        Assert.Equal("sndMusicFarm", Music());

        // Single throws if two pieces of music play at once, so a change that leaves the old one
        // running fails too.
        static string? Music() => WQSoundManager.Instance!.GetLoopingSounds(ProtoSoundGroup.music)?.Single(static sound => sound is not null)?.id;
    }

    /// <summary>
    /// Thirty days from 20 December reach past New Year: 15 January is 26 days in. The winter
    /// returns in 2024, but January 2020 lies before the first one and has no snow.
    /// </summary>
    [Theory]
    [InlineData("2020-12-19", false)]
    [InlineData("2020-12-20", true)]
    [InlineData("2021-01-15", true)]
    [InlineData("2021-07-01", false)]
    [InlineData("2024-12-31", true)]
    [InlineData("2020-01-05", false)]
    public void SnowLiesEveryWinterFromTheFirstOn(string today, bool lies)
    {
        var snow = new SnowPlay { startYearMonthDay = new Vector3(2020f, 12f, 20f), days = 30 };
        Assert.Equal(lies, snow.IsWinter(DateTime.Parse(today, System.Globalization.CultureInfo.InvariantCulture)));
    }
}
