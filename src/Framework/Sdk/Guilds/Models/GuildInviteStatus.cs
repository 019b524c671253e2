namespace QX.Vdk.GuildsModelV2;

/// <summary>How players join a guild: freely, by asking, or only when invited.</summary>
public enum GuildInviteStatus
{
    OPEN,
    CLOSED,
    SECRET,
}
