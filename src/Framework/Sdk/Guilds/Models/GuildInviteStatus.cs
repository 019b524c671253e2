namespace QX.Vdk.GuildsModelV2;

/// <summary>How one joins a guild: by coming, by asking, or only when invited.</summary>
public enum GuildInviteStatus
{
    OPEN,
    CLOSED,
    SECRET,
}
