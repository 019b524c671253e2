namespace Shopvane;

/// <summary>Somebody would like another player to join his alliance.</summary>
public sealed class AllianceInvite
{
    /// <summary>From the player.</summary>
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

    /// <summary>Known by its name and banner only.</summary>
    public AllianceInfo Alliance { get; }

    public string SenderPlayerId { get; }

    public string SenderName { get; }

    /// <summary>The message that this one crosses out; 0 for an invitation.</summary>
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
