using System.Collections.Specialized;
using System.Text;
using System.Web;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Keeps the scores of all leaderboards. Players can only report their own; neighbours do so through <see cref="Report"/>.</summary>
public sealed class LocalLeaderboards
{
    private const int LongestText = 1000, MostBoards = 100;

    private readonly ServiceMemory memory = new("leaderboards");

    public void Report(string player, string leaderboard, long score, string? extra = null, string? tier = null)
    {
        if (memory.Content.GetValueOrDefault(leaderboard) is not OrderedMap places)
            memory.Content[leaderboard] = places = [];
        // Old contests make room for new ones.
        while (memory.Content.Count > MostBoards)
            memory.Content.RemoveAt(0);
        places[player] = new OrderedMap { ["id"] = player, ["name"] = leaderboard, ["extra"] = extra ?? "", ["tier"] = tier, ["score"] = Math.Max(0, score) };
        memory.Save();
    }

    internal byte[] Answer(HttpRequestMessage request)
    {
        var path = request.RequestUri!.AbsolutePath.Split("/app/", 2)[^1].Split('/')[1..].Select(Uri.UnescapeDataString).ToArray();
        var body = Json.ReadMap(request.Content is { } content ? new StreamReader(content.ReadAsStream()).ReadToEnd() : null) ?? [];
        var (data, problem) = StandIns.PlayerOf(request) is { } player
            ? Obey(player, request.Method.Method, path, HttpUtility.ParseQueryString(request.RequestUri.Query), body) : (null, 111);
        return Encoding.UTF8.GetBytes(Json.Write(data is null
            ? new OrderedMap { ["status_code"] = "1", ["error_data"] = new OrderedMap { ["category"] = "request", ["code"] = problem, ["msg"] = "refused" } }
            : new OrderedMap { ["status_code"] = "0", ["data"] = data }));
    }

    private (object? Data, int Problem) Obey(string player, string method, string[] path, NameValueCollection query, OrderedMap body)
    {
        switch (method, path)
        {
            case ("PUT" or "POST", ["leaderboard", var board, "id", var id]):
                if (id != player)
                    return (null, 113);
                var text = $"{body.GetValueOrDefault("extra")}";
                if (text.Length > LongestText)
                    return (null, 403);
                var before = Places(board).Find(one => one["id"] as string == id);
                var score = method == "PUT" ? SavedNumber(body, "score") : SavedNumber(before ?? [], "score") + SavedNumber(body, "incr");
                var tier = body.GetValueOrDefault("tier") as string ?? before?["tier"] as string ?? body.GetValueOrDefault("default_tier") as string;
                Report(player, board, score, text, tier);
                return (new OrderedMap(), 0);
            case ("DELETE", ["leaderboard", var board, "id", var id, "period_offset", _]):
                if (id != player)
                    return (null, 113);
                (memory.Content.GetValueOrDefault(board) as OrderedMap)?.Remove(id);
                memory.Save();
                return (new OrderedMap(), 0);
            case ("GET", ["id", var id]):
                var own = new OrderedMap();
                foreach (var board in memory.Content.Keys)
                    own[board] = Places(board).Where(one => one["id"] as string == id).ToList<object?>();
                return (new OrderedMap { [id] = own }, 0);
            case ("GET", ["leaderboard", var board, "id", var id]):
                var places = Places(board);
                return (new OrderedMap
                {
                    [board] = new OrderedMap { ["places"] = Around(places, query, places.FindIndex(one => one["id"] as string == id)) },
                    ["metadata"] = new OrderedMap { [board] = new OrderedMap { ["card"] = places.Count } },
                }, 0);
            case ("POST", ["leaderboard", var board, "ids", "get"]):
                var wanted = body.GetValueOrDefault("ids") as List<object?> ?? [];
                return (new OrderedMap { [board] = Places(board).Where(one => wanted.Contains(one["id"])).ToList<object?>() }, 0);
            case ("GET", ["leaderboard", var board]):
                return (new OrderedMap { [board] = Around(Places(board), query, 0) }, 0);
            case ("GET", ["leaderboard", var board, "info"]):
                var tiers = Places(board).GroupBy(static one => $"{one["tier"]}").Select(group => KeyValuePair.Create(group.Key, Describe(group, query)));
                return (new OrderedMap { [board] = new OrderedMap(tiers) }, 0);
            case ("GET", ["settings"]):
                var settings = memory.Content.Keys.Select(static board => KeyValuePair.Create(board, (object?)new OrderedMap { ["order"] = "desc" }));
                return (new OrderedMap(settings), 0);
            default:
                return (null, 310);
        }
    }

    /// <summary>A leaderboard, best first. Neighbours stand behind a player who has as much.</summary>
    private List<OrderedMap> Places(string board)
    {
        var reported = (memory.Content.GetValueOrDefault(board) as OrderedMap ?? []).Values.Cast<OrderedMap>().ToList();
        return
        [
            .. reported.Concat(EventRivals.On(board, reported.FirstOrDefault()?["tier"] as string)).OrderByDescending(static one => SavedNumber(one, "score"))
                .Select(static (one, place) => new OrderedMap(one) { ["rank"] = place + 1 }),
        ];
    }

    private static List<object?> Around(List<OrderedMap> places, NameValueCollection query, int own)
    {
        var middle = query.Number("rank", own + 1) - 1;
        return [.. places.Where((_, place) => place >= middle - query.Number("before") && place <= middle + query.Number("after"))];
    }

    private static object? Describe(IEnumerable<OrderedMap> tier, NameValueCollection query)
    {
        var places = tier.ToList<object?>();
        if (query["view"] == "tier_card")
            return places.Count;
        var count = query.Number("qty", places.Count);
        count = query["percent"] is null ? count : places.Count * count / 100;
        return (query["view"] == "tier_top" ? places.Take(count) : places.TakeLast(count)).ToList();
    }

    private static long SavedNumber(OrderedMap map, string key) => LocalGuild.Number(map.GetValueOrDefault(key));
}
