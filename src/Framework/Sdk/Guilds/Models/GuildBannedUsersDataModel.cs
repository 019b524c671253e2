/*
 * Carries the answer to Ban, Unban and GetBannedPlayers alike.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>The players who are banned from a guild.</summary>
public sealed class GuildBannedUsersDataModel : DataModel
{
    public List<string>? BannedUsers { get; private set; }

    /// <summary>
    /// Read from its own key and not counted from BannedUsers, so the two needn't agree.
    /// </summary>
    public int? BannedUserCount { get; private set; }

    public string? GuildId { get; private set; }

    protected override void Load(OrderedMap json)
    {
        BannedUsers = QXUtil.GetList<string>(json, "bannedUsers");
        BannedUserCount = QXUtil.GetNullableInt32(json, "bannedUserCount");
        GuildId = DataModelHelpers.Text(json, "guildId");
    }
}
