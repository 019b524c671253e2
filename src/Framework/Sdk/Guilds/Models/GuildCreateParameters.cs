/*
 * Collects the data for a new guild and converts it to and from JSON. It has no constructor
 * without parameters, so it can't be the type argument of a Callback.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>The data of a guild that is to be founded.</summary>
public sealed class GuildCreateParameters(string? name, string? description) : DataModel
{
    public string? Description { get; set; } = description;

    public string? Name { get; set; } = name;

    public string? CreatorPlayerId { get; set; }

    public int? AdditionalMaxMembers { get; set; }

    /// <summary>
    /// Starts as an empty map, not null, so "meta" is part of the JSON unless a caller sets it to
    /// null.
    /// </summary>
    public OrderedMap? Meta { get; set; } = [];

    public GuildInviteStatus? InviteStatus { get; set; }

    public OrderedMap ToJson() => new OrderedMap
    {
        ["description"] = Description,
        ["name"] = Name,
        ["creatorPlayerId"] = CreatorPlayerId,
        ["additionalMaxMembers"] = AdditionalMaxMembers,
        ["meta"] = Meta,
        ["inviteStatus"] = InviteStatus,
    }.WithoutNulls();

    /// <summary>
    /// Overwrites all the properties, including the name and description given to the constructor.
    /// </summary>
    protected override void Load(OrderedMap json)
    {
        Description = DataModelHelpers.Text(json, "description");
        Name = DataModelHelpers.Text(json, "name");
        CreatorPlayerId = DataModelHelpers.Text(json, "creatorPlayerId");
        AdditionalMaxMembers = QXUtil.GetNullableInt32(json, "additionalMaxMembers");
        Meta = QXUtil.GetDictionary(json, "meta");
        InviteStatus = GuildInviteStatuses.Read(json);
    }
}
