namespace QX.Vdk.GuildsModelV2;

/// <summary>Players who have asked to join a guild, or are invited.</summary>
public sealed class GuildPendingUsersDataModel : DataModel
{
    public int? UserCount { get; private set; }

    public List<GuildMemberDataModel>? Users { get; private set; }

    public string? GuildId { get; private set; }

    protected override void Load(OrderedMap json)
    {
        UserCount = QXUtil.GetNullableInt32(json, "userCount");
        Users = DataModelHelpers.Models<GuildMemberDataModel>(json, "users");
        GuildId = DataModelHelpers.Text(json, "guildId");
    }
}
