/*
 * Describes one player's place in one guild, as GetPlayerData and AddPlayerToGuild return it.
 * PlayerDataModel holds a list of these.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>What a player is and owns in one guild.</summary>
public sealed class GuildMembershipDataModel : DataModel
{
    /// <summary>
    /// These amounts belong to the player within this guild, apart from those in PlayerDataModel.
    /// </summary>
    public OrderedDictionary<string, long>? Currencies { get; private set; }

    public long? LastActivity { get; private set; }

    public List<string>? Roles { get; private set; }

    public string? GuildId { get; private set; }

    public OrderedMap? Attributes { get; private set; }

    public OrderedMap? Meta { get; private set; }

    /// <summary>
    /// The model has no player's id, so the caller has to remember whom it asked about.
    /// </summary>
    protected override void Load(OrderedMap json)
    {
        Currencies = DataModelHelpers.Amounts(json, "currencies");
        LastActivity = QXUtil.GetNullableInt64(json, "lastActivity");
        Roles = QXUtil.GetList<string>(json, "roles");
        GuildId = DataModelHelpers.Text(json, "guildId");
        Attributes = QXUtil.GetDictionary(json, "attributes");
        Meta = QXUtil.GetDictionary(json, "meta");
    }
}
