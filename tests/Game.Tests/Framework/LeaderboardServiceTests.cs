/*
 * Checks the leaderboard client from three sides: the requests it sends, how it reads answers, and
 * what comes back from the local service. Tests that need a fixed answer register a handler for
 * "leaderboards/" in StandIns.Web, which takes the place of the service. The ranking test
 * registers none and reaches the scores in StandIns.Leaderboards. Each call goes through Wait,
 * which turns the callback into a returned result, so calls run strictly one after another.
 */
using System.Text;
using QX.Vdk;
using QX.Vdk.LeaderboardsV2Model;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>Leaderboards, from the client's calls to the service on this computer.</summary>
public sealed class LeaderboardServiceTests : ServicesTest
{
    [Fact]
    public void LeaderboardCallsSendTheExpectedRequests()
    {
        var asked = new List<string>();
        StandIns.Web.Add("leaderboards/", request =>
        {
            // Splitting into at most five parts drops the empty text before the first slash and
            // three leading path segments, and leaves the rest whole. A request without a body
            // ends in a space, which the expected texts include.
            asked.Add($"{request.Method} {request.RequestUri!.PathAndQuery.Split('/', 5)[^1]} {request.Content?.ReadAsStringAsync().Result}");
            return """{"status_code":"0"}"""u8.ToArray();
        });
        var end = Wait<GenericDataModel>(static done => LeaderboardsV2.SetScore("7", "fair", 5, null, "", done));
        // Status "0" alone means success, even though this answer has no data to read.
        Assert.Equal((LeaderboardsV2.Result.Success, null), (end.Result, end.ResponseContainer!.Data));
        Wait<GetPlayerDataResult>(static done => LeaderboardsV2.GetPlayerData("7", extra: true, allPeriods: true, withRank: true, details: true, done));
        Wait<GetScoresForPlayerData>(static done =>
            LeaderboardsV2.GetScoresForPlayer("7", "fair", null, 0, 10, "", cardinality: false, extra: false, null, details: false, done));
        Wait<LeaderboardData>(static done => LeaderboardsV2.GetScoresFromList(["7", "8"], "fair", done));
        Wait<LeaderboardCardinalityInfo>(static done => LeaderboardsV2.GetLeaderboardCardinalityInfo("fair", null, unify: true, ["a", "b"], done));
        // Optional arguments that are null and flags that are false don't appear in a query, but
        // an empty tier does, as "tier=". The comma between tiers is escaped as %2C, and a request
        // for a list of players asks for "extra" although the caller can't choose it.
        Assert.Equal(
            [
                """PUT leaderboard/fair/id/7 {"score":5,"tier":null}""",
                "GET id/7?extra=True&all_periods=True&with_rank=True&details=True ",
                "GET leaderboard/fair/id/7?before=0&after=10&tier= ",
                """POST leaderboard/fair/ids/get {"ids":["7","8"],"extra":"true"}""",
                "GET leaderboard/fair/info?view=tier_card&unify=True&tier_list=a%2Cb ",
            ],
            asked);
    }

    [Theory]
    [InlineData("""{"status_code":"1","error_data":{"deep":{"category":"c","code":304,"msg":"m"}}}""",
        LeaderboardsV2.Result.MethodFail, "c : TierNotFound : m")]
    [InlineData("""{"data":{}}""",
        LeaderboardsV2.Result.MethodFail, " : 0 : ")]
    [InlineData("",
        LeaderboardsV2.Result.MethodFail, " : 0 : ")]
    [InlineData("[]",
        LeaderboardsV2.Result.NetworkFail, null)]
    public void AFailedLeaderboardCallReportsItsReason(string answer, LeaderboardsV2.Result result, string? why)
    {
        StandIns.Web.Add("leaderboards/", _ => Encoding.UTF8.GetBytes(answer));
        var end = Wait<LeaderboardData>(static done =>
            LeaderboardsV2.GetLeaderboardData("fair", null, 0, 10, null, cardinality: false, extra: false, null, details: false, done));
        Assert.Equal((result, why), (end.Result, end.ResponseContainer?.ErrorData.ToString()));
    }

    [Theory]
    [InlineData("""{"fair":{"7":{"id":"8","score":5}},"metadata":5}""", true, "7 fair 5")]
    [InlineData("""{"fair":[{"id":"8","rank":2},{"id":"9"}]}""", true, "8 fair 0, 9 fair 0")]
    [InlineData("""{"fair":[{"id":"8"}],"race":null}""", false, "8 fair 0")]
    public void LeaderboardEntriesAreReadFromJsonObjectsAndArrays(string json, bool fits, string expected)
    {
        var places = new LeaderboardData();
        Assert.Equal(fits, places.LoadJson(Json.Read(json)));
        Assert.Equal(expected, string.Join(", ", places.PlayerData.Select(static one => $"{one.PlayerId} {one.Leaderboard} {one.Score}")));
    }

    [Fact]
    public void TheLeaderboardServiceRanksPlayersByScore()
    {
        // Rivals hold 100 to 900 points. The player gets 450 + 100 = 550, which is rank 5 between
        // 600 and 500, and one place on either side is asked for.
        foreach (var rival in Enumerable.Range(1, 9))
            StandIns.Leaderboards.Report($"{rival}", "fair", rival * 100, tier: "gold");
        Wait<GenericDataModel>(static done => LeaderboardsV2.SetScore(Me, "fair", 450, "gold", "hat", done));
        Wait<GenericDataModel>(static done => LeaderboardsV2.IncrementScore(Me, "fair", 100, null, "hat", done));
        var around = Wait<GetScoresForPlayerData>(static done =>
            LeaderboardsV2.GetScoresForPlayer(Me, "fair", null, 1, 1, null, cardinality: true, extra: true, null, details: false, done))
            .ResponseContainer!.Data!;
        Assert.Equal(["6 4 600", $"{Me} 5 550", "5 6 500"], around.PlayerData.Select(static one => $"{one.PlayerId} {one.Rank} {one.Score}"));
        Assert.Equal(10, around.Cardinality);
        var count = Wait<LeaderboardCardinalityInfo>(static done =>
            LeaderboardsV2.GetLeaderboardCardinalityInfo("fair", null, unify: false, null, done)).ResponseContainer!.Data!;
        // The increment passed no tier, yet all ten players are counted in gold, so the player's
        // tier was kept.
        Assert.Equal("LB fair, Tier gold, Count = 10", count.Entries.Single().ToString());
        // The client may write its own player's score, but not that of rival "1".
        var refused = Wait<GenericDataModel>(static done => LeaderboardsV2.SetScore("1", "fair", 0, null, null, done));
        Assert.Equal(LeaderboardErrorCode.NoClientWrite, refused.ResponseContainer!.ErrorData.Code);
    }

    private LeaderboardsV2.CallbackArgs<T> Wait<T>(Action<LeaderboardsV2.Callback<T>> call) where T : class, ILoadJson, new() =>
        Answer<LeaderboardsV2.CallbackArgs<T>>(done => call(new LeaderboardsV2.Callback<T>(done)));
}
