/*
 * Reads the invite status for the models that have one, matching names by exact case.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>
/// A number such as "7" would parse without being a status, so IsDefined turns it into null.
/// </summary>
internal static class GuildInviteStatuses
{
    /// <summary>Null for an unknown status.</summary>
    public static GuildInviteStatus? Read(OrderedMap json) =>
        Enum.TryParse<GuildInviteStatus>(DataModelHelpers.Text(json, "inviteStatus"), out var status) && Enum.IsDefined(status) ? status : null;
}
