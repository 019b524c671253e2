/*
 * Checks that WQLeaderboardDAO answers from what it already knows, keeps ranks in order and always
 * calls back. Twenty rivals with 100 to 2000 points are reported to the local service before each
 * test. Every answer is written as text into one list, so the tests compare both its content and
 * its place in the order of calls.
 */
using System.Globalization;
using System.Text;
using QX.Vdk;
using QX.Vdk.LeaderboardsV2Model;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>The game rarely asks the service for a leaderboard, but the player sees every new score of their own at once.</summary>
public sealed class LeaderboardStoreTests : ServicesTest
{
    private readonly WQLeaderboardDAO store = new("fair", "gold");
    private readonly List<string> heard = [];

    public LeaderboardStoreTests()
    {
        // The store has to recognise the player's own entry, so the game uses the same id as the
        // service.
        WQGameManager.PlayerID = long.Parse(Me, CultureInfo.InvariantCulture);
        foreach (var rival in Enumerable.Range(1, 20))
            StandIns.Leaderboards.Report($"{rival}", "fair", rival * 100, tier: "gold");
    }

    [Fact]
    public void ANewScoreMovesThePlayerWithoutAskingTheServiceAgain()
    {
        store.SetScore(450, Hear);
        store.GetScoreboardData([0f], Hear);
        WaitFor(2);
        store.SetScore(620, Hear);
        store.GetScoreboardData([0f], Hear);
        store.GetCardinality((success, count) => heard.Add($"{success} {count}"));
        WaitFor(5);
        Assert.Equal("True", heard[0]);
        // With 450 points, rivals 5 to 20 are ahead, which gives rank 17. With 620, rivals 5 and 6
        // fall behind and the rank becomes 15.
        Assert.StartsWith("20 1, 19 2, 18 3, 7 14, 6 15, 5 16, " + Me + " 17, 4 18", heard[1]);
        Assert.StartsWith("20 1, 19 2, 18 3, 7 14, " + Me + " 15, 6 16, 5 17, 4 18", heard[3]);
        Assert.Equal("True 21", heard[4]);

        store.GetPlayerData((success, place) => heard.Add($"{success} {place?.Score}"));
        WaitFor(6);
        Assert.Equal("True 620", heard[5]);
    }

    [Fact]
    public void RanksAreNeverDuplicatedWhenPlayersMoveBetweenAnswers()
    {
        int[] ranks = [1, 1, 5, 3];
        var places = ranks.Select(static (rank, place) => new OrderedMap { ["id"] = $"{place}", ["rank"] = rank, ["score"] = 9 - place });
        var data = new OrderedMap { ["fair"] = new OrderedMap { ["places"] = places.ToList<object?>() } };
        var answer = Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["status_code"] = "0", ["data"] = data }));
        StandIns.Web.Add("leaderboards/", _ => answer);
        store.GetScoreboardData([0f], Hear);
        WaitFor(1);
        // A rank that isn't above the one before it becomes that rank plus one: the second 1 turns
        // into 2, and the 3 after 5 into 6.
        Assert.Equal("0 1, 1 2, 2 5, 3 6", heard[0]);
    }

    [Fact]
    public void EveryRequestEndsEvenIfTheServiceNeverAnswers()
    {
        StandIns.Web.Add("leaderboards/", static _ => null);
        store.SetScore(450, Hear);
        store.GetScoresForPlayers(["1", "2"], Hear);
        store.GetScoreboardData([], Hear);
        WaitFor(3);
        Assert.Equal(["False", "none", "none"], heard);
    }

    private void Hear(bool success) => heard.Add($"{success}");

    private void Hear(bool success, List<LeaderboardPlayerData>? places) =>
        heard.Add(success ? string.Join(", ", places!.Select(static one => $"{one.PlayerId} {one.Rank}")) : "none");

    private void WaitFor(int answers)
    {
        WaitFor(() => heard.Count >= answers);
        // The exact count also catches a request that calls back twice.
        Assert.Equal(answers, heard.Count);
    }
}
