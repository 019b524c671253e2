/*
 * Searches for guilds by name or by their players, and writes filters and sort order as JSON for
 * the query string. Both searches collect their parameters through AddCommon, which leaves out
 * null and empty ones, and then go through EncodeQuery to Call. The query mode decides about
 * escaping: when it is on, texts go out as written. When it is off, custom fields are escaped
 * here, while a searched name is sent unchanged together with escape=true.
 */
using System.Text;
using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

public static partial class GuildsV2
{
    /// <summary>
    /// The backslash is in this set too, so one that is already in a text comes out doubled.
    /// </summary>
    private const string SpecialInQueries = "!\"&()*+-/[]\\^";

    /// <param name="Key">The field to sort by.</param>
    public sealed record SortCriteria(string Key, bool Descending);

    /// <summary>A range of values that includes both ends.</summary>
    public sealed record CustomRange(int LowValue, int HighValue);

    /// <summary>
    /// Puts a backslash before each special character, so a+b(c becomes a\+b\(c. Every character of
    /// the input is looked at once, so added backslashes aren't escaped again, but a second call on
    /// the result would escape them. Apply it once only.
    /// </summary>
    public static string EscapeStringForElasticSearch(string value)
    {
        var escaped = new StringBuilder(value.Length);
        foreach (var letter in value)
        {
            if (SpecialInQueries.Contains(letter))
                escaped.Append('\\');
            escaped.Append(letter);
        }
        return escaped.ToString();
    }

    /// <summary>
    /// A value of a* stays as it is in query mode and becomes a\* otherwise. The names are never
    /// escaped here, and the JSON writer gets the values after this step.
    /// </summary>
    public static string FormatCustomFields(OrderedDictionary<string, string> customFields, bool queryMode)
    {
        var fields = new OrderedMap();
        foreach (var (name, text) in customFields)
            fields[name] = queryMode ? text : EscapeStringForElasticSearch(text);
        return Json.Write(fields);
    }

    public static string FormatCustomRanges(OrderedDictionary<string, CustomRange> customRanges)
    {
        var ranges = new OrderedMap();
        // The position tells the ends apart, low value first: 1 to 5 under "level" is written as
        // the list 1, 5. Whether the low value is really the lower one isn't checked.
        foreach (var (name, range) in customRanges)
            ranges[name] = new List<int> { range.LowValue, range.HighValue };
        return Json.Write(ranges);
    }

    /// <summary>
    /// Gives one small map per criterion in a list, which keeps their order: "level" descending,
    /// then "name" ascending, becomes [{"level":"DESC"},{"name":"ASC"}].
    /// </summary>
    public static string FormatSortCriteria(List<SortCriteria> sortCriteria) =>
        Json.Write(sortCriteria.ConvertAll(static one => new OrderedMap { [one.Key] = one.Descending ? "DESC" : "ASC" }));

    public static class Search
    {
        /// <param name="search">A part of the name, or a query.</param>
        /// <param name="queryMode">Whether the texts are queries: "*" then finds all guilds.</param>
        public static void SearchByGuildName(
            string? search, bool queryMode, string? resultFormat, int? offset, int? limit,
            OrderedDictionary<string, string>? customFields, OrderedDictionary<string, CustomRange>? customRanges,
            List<SortCriteria>? sortCriteria, string? flags, Callback<SearchResultSet<GuildDataModel>>? callback)
        {
            var query = new OrderedDictionary<string, string>();
            AddText(query, "search", search);
            AddCommon(query, queryMode, resultFormat, offset, limit, customFields, customRanges, sortCriteria, flags);
            // The searched name hasn't been through EscapeStringForElasticSearch, so this flag
            // goes along with it.
            if (!queryMode)
                query["escape"] = "true";
            Call("get", "guild/search?" + EncodeQuery(query), null, callback);
        }

        /// <summary>The guilds to which these players belong.</summary>
        public static void SearchByPlayerIds(
            List<string>? playerIds, bool queryMode, string? resultFormat, int? offset, int? limit,
            OrderedDictionary<string, string>? customFields, OrderedDictionary<string, CustomRange>? customRanges,
            List<SortCriteria>? sortCriteria, string? flags, Callback<SearchResultSet<FullGuildDataModel>>? callback)
        {
            var query = new OrderedDictionary<string, string>();
            AddCommon(query, queryMode, resultFormat, offset, limit, customFields, customRanges, sortCriteria, flags);
            // The ids go into the payload, so a long list doesn't lengthen the address. The
            // filters stay in the query as in the other search.
            Call("post", "guild/search/byplayerid?" + EncodeQuery(query), playerIds, callback);
        }

        private static void AddCommon(
            OrderedDictionary<string, string> query, bool queryMode, string? resultFormat, int? offset, int? limit,
            OrderedDictionary<string, string>? customFields, OrderedDictionary<string, CustomRange>? customRanges,
            List<SortCriteria>? sortCriteria, string? flags)
        {
            AddText(query, "resultFormat", resultFormat);
            // A null number is formatted as an empty text, which AddText skips, while 0 becomes
            // "0" and is sent.
            AddText(query, "offset", $"{offset}");
            AddText(query, "limit", $"{limit}");
            AddText(query, "customFields", customFields is null ? null : FormatCustomFields(customFields, queryMode));
            AddText(query, "customRanges", customRanges is null ? null : FormatCustomRanges(customRanges));
            AddText(query, "sortFields", sortCriteria is null ? null : FormatSortCriteria(sortCriteria));
            AddText(query, "flags", flags);
        }

        private static void AddText(OrderedDictionary<string, string> query, string key, string? text)
        {
            if (!string.IsNullOrEmpty(text))
                query[key] = text;
        }
    }
}
