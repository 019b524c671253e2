using System.Globalization;
using Shopvane.LocalServices;

namespace Shopvane.LocalServicesTests;

/// <summary>The neighbours' behaviour: it depends only on the date and the player's number, not on who asks or how often.</summary>
public sealed class ValleyTests : IDisposable
{
    private readonly MarketWorld world = new();

    public ValleyTests() => SocialNet.UserID = 42;

    public void Dispose() => world.Dispose();

    /// <summary>The expected values come from the designers' simulation, with which the tables are tuned.</summary>
    [Theory]
    [InlineData(1001, 739000, Draw.Home, 0.30797f, 8, 700, 5668)]
    [InlineData(1007, 739123, Draw.Takings, 0.03258f, 21, 22000, 5089)]
    [InlineData(2030, 5, Draw.Help, 0.08435f, 1, 8, 172)]
    [InlineData(2048, 0, Draw.Near, 0.77093f, 38, 170000, 3582)]
    public void NeighboursMatchTheDesignersSimulation(ulong id, int day, Draw what, float luck, int level, int praise, int metres)
    {
        var one = Valley.Find(id)!;
        Assert.Equal(luck, one.Luck(day, what), 5);
        Assert.Equal((level, praise, metres), (one.Level, one.Praise, one.Metres));
    }

    /// <summary>Praise has no highest level, so neighbours don't all wait at the same number until the player has overtaken them for good.</summary>
    [Fact]
    public void RankingOfPraiseIsStillAContestAfterTwoYears()
    {
        new SceneObject("Valley").Add<ValleyBook>().RestoreFromBlobData(new OrderedMap { ["daysPlayed"] = 730L });
        var best = Valley.People.Select(static one => one.Praise).OrderDescending().Take(10).ToList();
        Assert.Equal(best.Distinct(), best);
    }

    [Fact]
    public void NeighboursAreHomeOnMostDaysButNeverAtNight()
    {
        var days = Enumerable.Range(0, 60).Select(static day => new DateTime(2026, 5, 1).AddDays(day)).ToArray();
        foreach (var one in Valley.People)
        {
            var first = int.Parse(one.Home.Split('-')[0], CultureInfo.InvariantCulture);
            Assert.InRange(days.Count(day => one.IsHomeAt(day.AddHours(first + 0.6))), 40, 60);
            Assert.DoesNotContain(days, day => one.IsHomeAt(day.AddHours(2)));
        }
    }

    [Fact]
    public void RivalsAimForScoresCloseToThePlayersAverage()
    {
        Assert.Empty(LocalRanks.Rivals(7, [], static one => one.Praise));
        var rivals = LocalRanks.Rivals(7, [900, 1000, 1100], static one => one.Praise);
        Assert.Equal(3, rivals.Count);
        Assert.All(rivals.Values.Zip(Valley.Rules.Rivals.Reach), static rival => Assert.InRange(rival.First, 890f * rival.Second, 1110f * rival.Second));
    }
}
