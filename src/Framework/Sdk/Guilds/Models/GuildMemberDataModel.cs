namespace QX.Vdk.GuildsModelV2;

/// <summary>A member, or somebody who would like to be one.</summary>
public sealed class GuildMemberDataModel : DataModel
{
    public long? JoinDate { get; private set; }

    public string? PlayerId { get; private set; }

    public List<string>? Roles { get; private set; }

    protected override void Load(OrderedMap json)
    {
        JoinDate = QXUtil.GetNullableInt64(json, "joinDate");
        PlayerId = DataModelHelpers.Text(json, "playerId");
        Roles = QXUtil.GetList<string>(json, "roles");
    }
}
