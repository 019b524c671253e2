using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// The neighbours' results in the contests of events. Each scores at a steady pace during the day, so that places follow from the date alone.
/// </summary>
internal static class EventRivals
{
    private static readonly PerRun<Rules> rules = new(static () => Valley.Read<Rules>("event-rivals.json"));

    /// <summary>The neighbours' results on a leaderboard, as of now or of the contest's end. Empty for leaderboards that belong to no event.</summary>
    /// <param name="tier">The group in which the player competes: rivals of newcomers are slower.</param>
    public static IEnumerable<OrderedMap> On(string board, string? tier)
    {
        if (WQProtoDatabase.All<ProtoEvent>().FirstOrDefault(record => record.leaderboardKey == board) is not { } record
            || WQEventManager.Instance?.GetEventById(record.id) is not { startTime: > 0 } contest)
            return [];
        var rule = rules.Value;
        var pace = rule.Tiers.FirstOrDefault(one => one.Name == tier) ?? rule.Tiers[0];
        var (start, count) = (WQTime.ToLocalDateTime(contest.startTime), rule.Players - 1);
        var days = MathF.Max(0f, Days(WQTime.ToLocalDateTime(Math.Min(WQTime.CurrentUnix(), contest.endTime))) - Days(start));
        return Valley.People.OrderBy(one => one.Luck(Valley.DayOf(start), Draw.Rival)).Take(count).Select((one, i) => new OrderedMap
        {
            ["id"] = one.Id.ToString(CultureInfo.InvariantCulture),
            ["name"] = board,
            ["extra"] = Json.Write(new OrderedMap { ["name"] = one.Name, ["Level"] = one.Level }),
            ["tier"] = tier,
            ["score"] = (long)(days * (pace.Slow + (pace.Fast - pace.Slow) * MathF.Pow((count - i) / (float)count, rule.Curve))),
        });
    }

    /// <summary>A time in days of which only the waking hours count, as nobody fills orders at night.</summary>
    private static float Days(DateTime time) =>
        Valley.DayOf(time) + Math.Clamp(((float)time.TimeOfDay.TotalHours - rules.Value.Awake[0]) / (rules.Value.Awake[1] - rules.Value.Awake[0]), 0f, 1f);

    private sealed record Rules(int Players, float Curve, Tier[] Tiers, int[] Awake);

    /// <summary>The points that the slowest and the fastest neighbour score a day.</summary>
    private sealed record Tier(string Name, int Slow, int Fast);
}
