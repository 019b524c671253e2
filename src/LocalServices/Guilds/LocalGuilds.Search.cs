/*
 * Searches the guilds that a player may see and returns one page of them. Search narrows by words
 * in the name, SearchByPlayers by members; both hand descriptions to Page, which filters, sorts
 * and cuts them as the query asks. Filters and sorting work on the described fields, including the
 * summed currencies. The final describe step runs only for the guilds on the page.
 */
using System.Collections.Specialized;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Web;
using QX.Vdk.GuildsModelV2;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

public sealed partial class LocalGuilds
{
    /// <summary>
    /// Both the standard and the upper limit: a query that asks for 200 gets 50.
    /// </summary>
    private const int LongestPage = 50;

    /// <summary>
    /// Numbers decide first, and texts count only between equal numbers.
    /// </summary>
    private static Comparer<(decimal Number, string Text)> FieldComparer { get; } = Comparer<(decimal Number, string Text)>.Create(
        static (a, b) => a.Number != b.Number ? a.Number.CompareTo(b.Number) : string.CompareOrdinal(a.Text, b.Text));

    private OrderedMap Search(string player, string query)
    {
        var asked = HttpUtility.ParseQueryString(query);
        // Spaces and asterisks separate words, so "red* fox" asks for names with both "red" and
        // "fox" in any order. Without words every visible guild fits.
        var words = Plain(asked["search"]).Split([' ', '*'], StringSplitOptions.RemoveEmptyEntries);
        var found = GuildsShownTo(player).Where(guild => words.All(word => Holds(guild.Name, word)));
        return Page(found.Select(guild => guild.Describe(CurrenciesOf)), asked, static found => found);
    }

    private OrderedMap SearchByPlayers(string player, string query, List<object?> players) => Page(
        GuildsShownTo(player).Where(guild => guild.Members.Exists(member => players.Contains(member.Id))).Select(guild => guild.Describe(CurrenciesOf)),
        HttpUtility.ParseQueryString(query), found => DescribeFully(Find((string)found["guildId"]!)));

    /// <summary>All guilds that the player may see: only members see a secret one.</summary>
    private IEnumerable<LocalGuild> GuildsShownTo(string player) =>
        Guilds.Where(guild => guild.InviteStatus != GuildInviteStatus.SECRET || guild.Member(player) is not null);

    private static OrderedMap Page(IEnumerable<OrderedMap> guilds, NameValueCollection asked, Func<OrderedMap, OrderedMap> describe)
    {
        // Each field adds one more condition, so a guild must meet all of them. The value only has
        // to contain the text, whatever its case.
        foreach (var (field, text) in Json.ReadMap(asked["customFields"]) ?? [])
            guilds = guilds.Where(guild => Holds($"{Field(guild, field)}", Plain($"{text}")));
        // Both ends belong to the range, and a missing field counts as 0. A range that isn't a
        // list of two is ignored.
        foreach (var (field, range) in Json.ReadMap(asked["customRanges"]) ?? [])
            if (range is List<object?> { Count: 2 } ends)
                guilds = guilds.Where(guild =>
                    LocalGuild.Number(Field(guild, field)) is var value && value >= LocalGuild.Number(ends[0]) && value <= LocalGuild.Number(ends[1]));
        // A comparer that finds everything equal keeps the order as it is, since the sort is
        // stable, and gives ThenBy something to build on.
        var sorted = guilds.Order(Comparer<OrderedMap>.Create(static (_, _) => 0));
        // The first field sorts, later ones only break ties. Any direction other than "DESC" is
        // ascending.
        foreach (var (field, direction) in (Json.Read(asked["sortFields"]) as List<object?> ?? []).OfType<OrderedMap>().SelectMany(static one => one))
            sorted = direction is "DESC"
                ? sorted.ThenByDescending(guild => Rank(Field(guild, field)), FieldComparer)
                : sorted.ThenBy(guild => Rank(Field(guild, field)), FieldComparer);
        var (offset, limit) = (asked.Number("offset"), Math.Min(asked.Number("limit", LongestPage), LongestPage));
        return new OrderedMap { ["offset"] = offset, ["limit"] = limit, ["resultSet"] = sorted.Skip(offset).Take(limit).Select(describe).ToList<object?>() };
    }

    /// <summary>
    /// The value 12 becomes (12, ""), and "abc" becomes (0, "abc"), so texts come after the number
    /// 0 and before positive numbers. Null ranks like 0.
    /// </summary>
    private static (decimal Number, string Text) Rank(object? value) =>
        decimal.TryParse($"{value}", CultureInfo.InvariantCulture, out var number) ? (number, "") : (0, $"{value}");

    /// <summary>
    /// A field of the description itself wins over one of the same name in a group, and currencies
    /// win over meta and attributes.
    /// </summary>
    private static object? Field(OrderedMap guild, string field) =>
        guild.GetValueOrDefault(field)
        ?? new[] { "currencies", "meta", "attributes" }
            .Select(group => (guild[group] as OrderedMap)?.GetValueOrDefault(field))
            .FirstOrDefault(static value => value is not null);

    private static bool Holds(string text, string part) => text.Contains(part, StringComparison.OrdinalIgnoreCase);

    /// <summary>Removes the backslashes by which the game escapes a search text.</summary>
    private static string Plain(string? text) => EscapedLetter().Replace(text ?? "", "$1");

    /// <summary>
    /// Matches a backslash with the character after it, of which Plain keeps the character: "a\-b"
    /// becomes "a-b", and a double backslash becomes a single one.
    /// </summary>
    [GeneratedRegex(@"\\(.)")]
    private static partial Regex EscapedLetter();
}
