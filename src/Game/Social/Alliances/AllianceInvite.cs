namespace Shopvane;

/// <summary>An invitation to join an alliance.</summary>
public sealed class AllianceInvite
{
    /// <summary>An invitation from the player.</summary>
    public AllianceInvite(AllianceInfo alliance) =>
        (Alliance, SenderPlayerId, SenderName) = (alliance, AllianceManager.LocalPlayerId, GameRegister.getPlayerName());

    public AllianceInvite(WQConversationMessage message)
    {
        var meta = message.Meta ?? [];
        MessageId = message.MessageID;
        Alliance = new AllianceInfo(meta);
        SenderPlayerId = SavedValue.Read(meta, "senderPlayerId", "");
        SenderName = SavedValue.Read(meta, "senderName", "");
        ReplyTo = SavedValue.Read(meta, "replyTo", 0L);
    }

    public long MessageId { get; }

    /// <summary>Of an alliance that invites the player, only id, name and banner are known.</summary>
    public AllianceInfo Alliance { get; }

    public string SenderPlayerId { get; }

    public string SenderName { get; }

    /// <summary>The invitation that this message cancels; 0 if it is an invitation itself.</summary>
    public long ReplyTo { get; }

    public OrderedMap Meta(long replyTo) => new()
    {
        ["senderPlayerId"] = SenderPlayerId,
        ["senderName"] = SenderName,
        ["senderPicUrl"] = "",
        ["senderIsFriend"] = true,
        ["senderIsLeader"] = Alliance.LocalPlayerIsLeader,
        ["guildId"] = Alliance.Id,
        ["allianceName"] = Alliance.Name,
        ["allianceBanner"] = Alliance.BannerIcon,
        ["replyTo"] = replyTo,
    };
}
