/*
 * Carries the member list that most operations on members and their roles return.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>The members of a guild.</summary>
public sealed class GuildMembersDataModel : DataModel
{
    public string? GuildId { get; private set; }

    /// <summary>
    /// Read separately from Members, so use the list's own Count when going through it.
    /// </summary>
    public int? MemberCount { get; private set; }

    public List<GuildMemberDataModel>? Members { get; private set; }

    protected override void Load(OrderedMap json)
    {
        GuildId = DataModelHelpers.Text(json, "guildId");
        MemberCount = QXUtil.GetNullableInt32(json, "memberCount");
        Members = DataModelHelpers.Models<GuildMemberDataModel>(json, "members");
    }
}
