using System.Text;
using QX.Vdk.LeaderboardsV2Model;

namespace QX.Vdk;

/// <summary>The client of the leaderboard service. Every operation returns at once and calls back once, on the game's thread.</summary>
public static partial class LeaderboardsV2
{
    private static readonly PerRun<ServiceLine> TheLine = new(static () => new ServiceLine(static () => ServiceAddresses.Current.Leaderboards));

    public enum Result
    {
        Success,

        /// <summary>The service refused.</summary>
        MethodFail,

        /// <summary>There was no usable answer.</summary>
        NetworkFail,
    }

    public delegate void Callback<T>(CallbackArgs<T> args) where T : class, ILoadJson, new();

    public static ServiceLine Line => TheLine.Value;

    /// <summary>Whether successful calls are logged, too. Failed ones always are.</summary>
    public static bool DiagnoseAllCalls { get; set; }

    public static void SetScore(string playerId, string leaderboard, long value, string? tier, string? extra, Callback<GenericDataModel>? callback)
    {
        var score = new OrderedMap { ["score"] = value };
        AddText(score, "extra", extra);
        score["tier"] = tier;
        Call("put", $"leaderboard/{Segment(leaderboard)}/id/{Segment(playerId)}", score, callback);
    }

    public static void IncrementScore(string playerId, string leaderboard, int value, string? defaultTier, string? extra, Callback<GenericDataModel>? callback)
    {
        var score = new OrderedMap { ["incr"] = value };
        AddText(score, "extra", extra);
        AddText(score, "default_tier", defaultTier);
        Call("post", $"leaderboard/{Segment(leaderboard)}/id/{Segment(playerId)}", score, callback);
    }

    public static void DeleteScore(string playerId, string leaderboard, int periodOffset, Callback<GenericDataModel>? callback) =>
        Call("delete", $"leaderboard/{Segment(leaderboard)}/id/{Segment(playerId)}/period_offset/{periodOffset}", null, callback);

    /// <summary>The player's places on all boards.</summary>
    public static void GetPlayerData(string playerId, bool extra, bool allPeriods, bool withRank, bool details, Callback<GetPlayerDataResult>? callback)
    {
        var query = Query(("extra", Flag(extra)), ("all_periods", Flag(allPeriods)), ("with_rank", Flag(withRank)), ("details", Flag(details)));
        Call("get", $"id/{Segment(playerId)}{query}", null, callback);
    }

    /// <summary>The places around the player, or around a rank.</summary>
    public static void GetScoresForPlayer(
        string playerId, string leaderboard, int? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details,
        Callback<GetScoresForPlayerData>? callback)
    {
        var places = Places(rank, before, after, tier, cardinality, extra, periodOffset, details);
        Call("get", $"leaderboard/{Segment(leaderboard)}/id/{Segment(playerId)}{places}", null, callback);
    }

    public static void GetScoresFromList(List<string> playerIds, string leaderboard, Callback<LeaderboardData>? callback) =>
        Call("post", $"leaderboard/{Segment(leaderboard)}/ids/get", new OrderedMap { ["ids"] = playerIds, ["extra"] = "true" }, callback);

    public static void GetLeaderboardData(
        string leaderboard, int? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details,
        Callback<LeaderboardData>? callback)
    {
        var places = Places(rank, before, after, tier, cardinality, extra, periodOffset, details);
        Call("get", $"leaderboard/{Segment(leaderboard)}{places}", null, callback);
    }

    public static void GetLeaderboardSettings(string? leaderboard, Callback<LeaderboardSettings>? callback) =>
        Call("get", "settings" + Query(("leaderboard_name", leaderboard)), null, callback);

    public static void GetLeaderboardTierTopInfo(
        string leaderboard, int? qty, string? tier, int? bucket, int? periodOffset, bool extra, bool treatQtyAsPercent, bool unify,
        Callback<LeaderboardTierBucketInfo>? callback) =>
        GetTierInfo("tier_top", leaderboard, qty, tier, bucket, periodOffset, extra, treatQtyAsPercent, unify, callback);

    public static void GetLeaderboardTierBottomInfo(
        string leaderboard, int? qty, string? tier, int? bucket, int? periodOffset, bool extra, bool treatQtyAsPercent, bool unify,
        Callback<LeaderboardTierBucketInfo>? callback) =>
        GetTierInfo("tier_bottom", leaderboard, qty, tier, bucket, periodOffset, extra, treatQtyAsPercent, unify, callback);

    /// <summary>The number of players on a board.</summary>
    public static void GetLeaderboardCardinalityInfo(
        string leaderboard, int? periodOffset, bool unify, string[]? tierList, Callback<LeaderboardCardinalityInfo>? callback)
    {
        var tiers = tierList is null ? null : string.Join(',', tierList);
        var query = Query(("view", "tier_card"), ("period_offset", periodOffset), ("unify", Flag(unify)), ("tier_list", tiers));
        Call("get", $"leaderboard/{Segment(leaderboard)}/info{query}", null, callback);
    }

    private static void GetTierInfo(
        string view, string leaderboard, int? qty, string? tier, int? bucket, int? periodOffset, bool extra, bool treatQtyAsPercent, bool unify,
        Callback<LeaderboardTierBucketInfo>? callback)
    {
        var query = Query(
            ("view", view), ("qty", qty), ("tier", tier), ("bucket", bucket), ("period_offset", periodOffset),
            ("extra", Flag(extra)), ("percent", Flag(treatQtyAsPercent)), ("unify", Flag(unify)));
        Call("get", $"leaderboard/{Segment(leaderboard)}/info{query}", null, callback);
    }

    private static string Places(int? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details) => Query(
        ("rank", rank), ("before", before), ("after", after), ("tier", tier), ("card", Flag(cardinality)),
        ("extra", Flag(extra)), ("period_offset", periodOffset), ("details", Flag(details)));

    private static object? Flag(bool isSet) => isSet ? true : null;

    /// <summary>Writes the query of an address. Values that are null are left out.</summary>
    private static string Query(params ReadOnlySpan<(string Key, object? Value)> pairs)
    {
        var query = new StringBuilder();
        foreach (var (key, value) in pairs)
            if (value is not null)
                query.Append(query.Length == 0 ? '?' : '&').Append(key).Append('=').Append(Segment($"{value}"));
        return query.ToString();
    }

    private static string Segment(string text) => Uri.EscapeDataString(text);

    private static void AddText(OrderedMap map, string key, string? text)
    {
        if (!string.IsNullOrEmpty(text))
            map[key] = text;
    }

    private static void Call<T>(string method, string pathAndQuery, OrderedMap? payload, Callback<T>? callback) where T : class, ILoadJson, new() =>
        Line.Call(method, pathAndQuery, payload, request =>
        {
            var args = new CallbackArgs<T>(request);
            if (DiagnoseAllCalls || args.Result != Result.Success)
                Log.Info($"{method} {pathAndQuery}: {args.Result}, {args}");
            callback?.Invoke(args);
        });
}
