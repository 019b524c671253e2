namespace Shopvane;

public partial class AllianceManager
{
    public const string kMetaGroupMembersData = "membersData", kAllianceNotifTypeKey = "allianceNotifType", kAllianceNotifIdKey = "allianceNotifId";

    private const float ToasterSeconds = 5f;

    private static readonly PerRun<WQPrivateMessenger> Events = new(static () => new WQPrivateMessenger(
        "AllianceEvents_{0}", FetchHistoryMode.UnreadMessagesOnly,
        static () => WQGameManager.PlayerID == 0 ? null : LocalPlayerId));

    /// <summary>Sends and receives news about a player's place in an alliance.</summary>
    public static WQPrivateMessenger EventMessenger => Events.Value;

    /// <summary>Writes a line into the chat of an alliance.</summary>
    public static void SendCustomMessageToChat(string guildId, AllianceChatMessage message) =>
        WQConversationInfo.Get(AllianceInfo.FormatChatConversationId(guildId)).SendMessage(message.Text, message.Meta, null);

    private static void HandlePrivateMessageEvents()
    {
        EventMessenger.Update();
        if (EventMessenger.Cursor is not { PendingMessages: > 0 } cursor)
            return;
        var last = 0L;
        foreach (var message in cursor.NextMessages)
        {
            last = message.MessageID;
            var meta = message.Meta ?? [];
            if (Enum.TryParse<AllianceNotificationType>(SavedValue.Read(meta, kAllianceNotifTypeKey, ""), out var type)
                && SavedValue.Read(meta, kAllianceNotifIdKey, "") is { Length: > 0 } alliance)
                Handle(type, alliance);
        }
        cursor.ConversationInfo.SetMarkedReadMessageID(last, null);
    }

    private static void Handle(AllianceNotificationType type, string allianceId)
    {
        switch (type)
        {
            case AllianceNotificationType.JoinAccepted:
                ShowWithName("AllianceToaster_JoinAccepted", allianceId);
                SendCustomMessageToChat(allianceId, new AllianceChatMessage(AllianceChatMessage.kTypePlayerJoined));
                RaiseBecameMember(allianceId);
                Refresh(null);
                RequestAccepted?.Invoke();
                break;
            case AllianceNotificationType.JoinDenied:
                Knocked.Remove(allianceId);
                ShowWithName("AllianceToaster_JoinDenied", allianceId);
                RequestRejected?.Invoke();
                break;
            case AllianceNotificationType.Promoted:
                Show("AllianceToaster_Promoted");
                Refresh(null);
                PromotedToLeader?.Invoke();
                break;
            case AllianceNotificationType.Demoted:
                Show("AllianceToaster_Demoted");
                Refresh(null);
                DemotedToMember?.Invoke();
                break;
            case AllianceNotificationType.Kicked when CurrentAlliance?.Id == allianceId:
                KickedFromAlliance?.Invoke();
                Refresh(null);
                Show("AllianceToaster_Kicked");
                break;
        }
    }

    private static void Show(string key) => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", key) ?? "", ToasterSeconds);

    private static void ShowWithName(string key, string allianceId) => GuildsV2.Guild.Attributes.GetSubset(allianceId, ["name"], args =>
    {
        if (args.Result != GuildsV2.Result.Success)
            return;
        var name = SavedValue.Read(args.ResponseContainer?.SingleItem?.Data ?? [], "name", "??");
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", key, "allianceName", name) ?? "", ToasterSeconds);
    });
}
