/*
 * Holds the guild rules of a game and converts them from and to the service's JSON. Load fills the
 * properties from an answer, and ToJson writes them back without those that are null. The rule
 * maps are passed on as they are, but the member limits are converted to whole numbers by
 * ReadLevels.
 */
using System.Globalization;

namespace QX.Vdk.GuildsModelV2;

/// <summary>The rules for all guilds of a game.</summary>
public sealed class GuildApplicationConfigDataModel : DataModel
{
    public string? AppId { get; set; }

    public bool? RequireUniqueGuildNames { get; set; }

    public OrderedMap? UserGuildRules { get; set; }

    public OrderedMap? GuildRules { get; set; }

    public OrderedDictionary<int, int>? MaxMembersPerLevel { get; set; }

    public int? AdministrativeRank { get; set; }

    public OrderedMap? UserRules { get; set; }

    public List<string>? Conversations { get; set; }

    /// <summary>The service reads "appid" but sends "appId".</summary>
    public OrderedMap ToJson() => new OrderedMap
    {
        ["appid"] = AppId,
        ["requireUniqueGuildNames"] = RequireUniqueGuildNames,
        ["userGuildRules"] = UserGuildRules,
        ["guildRules"] = GuildRules,
        ["maxMembersPerLevel"] = MaxMembersPerLevel,
        ["administrativeRank"] = AdministrativeRank,
        ["userRules"] = UserRules,
        ["conversations"] = Conversations,
    }.WithoutNulls();

    protected override void Load(OrderedMap json)
    {
        AppId = DataModelHelpers.Text(json, "appId");
        RequireUniqueGuildNames = QXUtil.GetNullableBoolean(json, "requireUniqueGuildNames");
        UserGuildRules = QXUtil.GetDictionary(json, "userGuildRules");
        GuildRules = QXUtil.GetDictionary(json, "guildRules");
        // Stays null if the answer has no such map, whereas a map whose first entry is invalid
        // gives an empty dictionary.
        MaxMembersPerLevel = QXUtil.GetDictionary(json, "maxMembersPerLevel") is { } levels ? ReadLevels(levels) : null;
        AdministrativeRank = QXUtil.GetNullableInt32(json, "administrativeRank");
        UserRules = QXUtil.GetDictionary(json, "userRules");
        Conversations = QXUtil.GetList<string>(json, "conversations");
    }

    /// <summary>Reads the entries up to the first one that is invalid.</summary>
    private static OrderedDictionary<int, int> ReadLevels(OrderedMap levels)
    {
        var read = new OrderedDictionary<int, int>();
        // The try surrounds the whole loop, so a bad entry ends the reading but keeps what came
        // before: "1": 10, "x": 20, "2": 30 gives only 1 with 10. Add also throws for a repeated
        // level, as with "1" and "01", which both parse to 1.
        try
        {
            foreach (var (level, most) in levels)
                read.Add(int.Parse(level, CultureInfo.InvariantCulture), Convert.ToInt32(most, CultureInfo.InvariantCulture));
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException or ArgumentException)
        {
            Log.Error("GuildApplicationConfigDataModel: Problem parsing maxMembersPerLevel - please investigate.");
        }
        return read;
    }
}
