/*
 * Holds a guild's own data, without its list of members. SearchByGuildName returns such models,
 * and FullGuildDataModel contains one beside the members and assets.
 */
namespace QX.Vdk.GuildsModelV2;

public sealed class GuildDataModel : DataModel
{
    /// <summary>
    /// Goes through Amounts to become typed 64-bit numbers, while Meta and Attributes stay untyped
    /// maps.
    /// </summary>
    public OrderedDictionary<string, long>? Currencies { get; private set; }

    public long? LastUpdated { get; private set; }

    public string? GuildId { get; private set; }

    public OrderedMap? Meta { get; private set; }

    /// <summary>
    /// A number sent by the service; nothing here can verify it, as the members themselves aren't
    /// part of this model.
    /// </summary>
    public int? MemberCount { get; private set; }

    public int? Level { get; private set; }

    public string? Description { get; private set; }

    public int? AdditionalMaxMembers { get; private set; }

    public string? Name { get; private set; }

    public bool? Active { get; private set; }

    public OrderedMap? Attributes { get; private set; }

    /// <summary>
    /// Null also stands for a status that GuildInviteStatuses doesn't recognize, so handle it apart
    /// from OPEN, CLOSED and SECRET.
    /// </summary>
    public GuildInviteStatus? InviteStatus { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Currencies = DataModelHelpers.Amounts(json, "currencies");
        LastUpdated = QXUtil.GetNullableInt64(json, "lastUpdated");
        GuildId = DataModelHelpers.Text(json, "guildId");
        Meta = QXUtil.GetDictionary(json, "meta");
        MemberCount = QXUtil.GetNullableInt32(json, "memberCount");
        Level = QXUtil.GetNullableInt32(json, "level");
        Description = DataModelHelpers.Text(json, "description");
        AdditionalMaxMembers = QXUtil.GetNullableInt32(json, "additionalMaxMembers");
        Name = DataModelHelpers.Text(json, "name");
        Active = QXUtil.GetNullableBoolean(json, "active");
        Attributes = QXUtil.GetDictionary(json, "attributes");
        InviteStatus = GuildInviteStatuses.Read(json);
    }
}
