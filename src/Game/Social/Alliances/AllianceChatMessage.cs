namespace Shopvane;

/// <summary>A line of the alliance's chat: words, news, or a knight who is asked for or lent. Everything but the words is in the metadata.</summary>
public sealed class AllianceChatMessage : WQConversationMessage
{
    public const string kTypeChat = "chat", kTypeRequestHero = "requestHero", kTypeLendHero = "lendHero";
    public const string kTypePlayerJoined = "playerJoined", kTypePlayerLeft = "playerLeft", kTypePlayerKicked = "playerKicked";

    /// <summary>Makes a line for the player to send.</summary>
    public AllianceChatMessage(string type) => Meta = new OrderedMap
    {
        ["type"] = type,
        ["fromId"] = AllianceManager.LocalPlayerId,
        ["playerName"] = GameRegister.getPlayerName(),
        ["playerLevel"] = WQLevelManager.CurLevel,
        ["isLeader"] = AllianceManager.CurrentAlliance?.LocalPlayerIsLeader == true,
    };

    public AllianceChatMessage(WQConversationMessage received)
    {
        MessageID = received.MessageID;
        FromQid = received.FromQid;
        ConversationID = received.ConversationID;
        CreationTime = received.CreationTime;
        Text = received.Text;
        Visibility = received.Visibility;
        Meta = received.Meta ?? [];
        // The player may have muted the sender, or no longer does, since the line came.
        if (Visibility is MessageVisibility.Normal or MessageVisibility.UserHidden && ConversationID is { } chat)
            Visibility = WQConversationInfo.Get(chat).ArePlayerIdMessagesHidden(FromPlayerId) ? MessageVisibility.UserHidden : MessageVisibility.Normal;
        switch (Read("csOP"))
        {
            case "removed":
                Visibility = MessageVisibility.MessageBlocked;
                break;
            case "locmessage":
                Text = VLoc.T2("Dialogs", received.Text ?? "", "user", Read("csUSER", VLoc.T("Dialogs", "UnknownPlayer") ?? ""));
                break;
        }
    }

    public string Type => Read("type");

    public string FromPlayerId => Read("fromId");

    public string PlayerName => FromCS ? VLoc.T("Dialogs", "AllianceChatPanel_CS_Agent") ?? "" : Read("playerName", AllianceMemberInfo.NameOf(FromPlayerId));

    public int Level => SavedValue.Read(Meta!, "playerLevel", 0);

    public bool IsLeader => SavedValue.Read(Meta!, "isLeader", false);

    /// <summary>Whether the line comes from our support.</summary>
    public bool FromCS => Read("csOP") is "message" or "locmessage";

    public bool FromMyself => FromPlayerId == AllianceManager.LocalPlayerId;

    /// <summary>The id of the request that this line answers.</summary>
    public long ReplyTo
    {
        get => SavedValue.Read(Meta!, "replyTo", 0L);
        init => Meta!["replyTo"] = value;
    }

    public string ToPlayerId
    {
        get => Read("toId");
        init => Meta!["toId"] = value;
    }

    /// <summary>The helper who is lent.</summary>
    public string LendHeroId
    {
        get => Read("lendHeroId");
        init => Meta!["lendHeroId"] = value;
    }

    public long LendTimestamp
    {
        get => SavedValue.Read(Meta!, "lendTimestamp", 0L);
        init => Meta!["lendTimestamp"] = value;
    }

    public string KickedName
    {
        get => Read("kickedName");
        init => Meta!["kickedName"] = value;
    }

    private string Read(string key, string standard = "") => SavedValue.Read(Meta!, key, standard) is { Length: > 0 } text ? text : standard;
}
