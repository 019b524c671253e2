using QX.Vdk.GuildsModelV2;

namespace Shopvane;

public partial class AllianceManager
{
    private const float RoomLeft = 0.8f;
    private const int HighestLevel = 10000, BestOnes = 10;

    /// <summary>Alliances with room that the player could join, the busiest first.</summary>
    public static void BrowseByKnights(int offset, int limit, Action<GuildsV2.CallbackArgs, List<AllianceInfo>?> callback) => GuildsV2.Search.SearchByGuildName(
        "*", queryMode: true, null, offset, limit, null,
        new() { ["memberCount"] = new(1, (int)(MaximumMembersPerAlliance * RoomLeft)), ["levelRequirement"] = new(0, WQLevelManager.CurLevel) },
        [new("inviteStatus", Descending: true), new(kCurrenciesKnightsDonated, Descending: true), new("memberCount", Descending: false)],
        null, Handler(callback));

    /// <param name="language">A locale such as "en_US"; empty for all languages.</param>
    public static void SearchExtended(
        string name, string motto, string language, int? minLevel, int? maxLevel,
        int offset, int limit, Action<GuildsV2.CallbackArgs, List<AllianceInfo>?> callback)
    {
        RaiseAllianceSearch(name);
        var ranges = new OrderedDictionary<string, GuildsV2.CustomRange> { ["memberCount"] = new(1, MaximumMembersPerAlliance - 1) };
        if (minLevel is not null || maxLevel is not null)
            ranges["levelRequirement"] = new(minLevel ?? 0, maxLevel ?? HighestLevel);
        var fields = new OrderedDictionary<string, string>();
        if (motto.Length > 0)
            fields["description"] = motto;
        if (language.Length > 0)
            fields["language"] = language;
        GuildsV2.Search.SearchByGuildName(
            name, queryMode: false, null, offset, limit, fields, ranges, [new(kCurrenciesKnightsDonated, Descending: true)], null, Handler(callback));
    }

    /// <param name="knightsFirst">Whether to sort by knights lent rather than by stars.</param>
    public static void GetTopAlliances(bool knightsFirst, Action<GuildsV2.CallbackArgs, List<AllianceInfo>?> callback)
    {
        List<GuildsV2.SortCriteria> order = [new(kCurrenciesKnightsDonated, Descending: true), new(kCurrenciesStars, Descending: true)];
        if (!knightsFirst)
            order.Reverse();
        GuildsV2.Search.SearchByGuildName("*", queryMode: true, null, 0, BestOnes, null, null, order, null, Handler(callback));
    }

    private static GuildsV2.Callback<SearchResultSet<GuildDataModel>> Handler(Action<GuildsV2.CallbackArgs, List<AllianceInfo>?> callback) => args =>
    {
        var found = args.Result == GuildsV2.Result.Success ? args.ResponseContainer?.SingleItem?.ResultSet : null;
        callback(args, found?.ConvertAll(static guild => new AllianceInfo(guild)));
    };
}
