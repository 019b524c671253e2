namespace Shopvane;

/// <summary>Sends and receives invitations to alliances, by a message box of their own.</summary>
public sealed class AllianceInviteManager : Component
{
    private static readonly PerRun<WQPrivateMessenger> Box = new(static () => new WQPrivateMessenger(
        "AllianceInvites_{0}", FetchHistoryMode.Last50Messages,
        static () => WQGameManager.PlayerID == 0 ? null : AllianceManager.LocalPlayerId));

    private static readonly PerRun<List<AllianceInvite>> Received = new(static () => []);

    /// <summary>Invitations that wait for an answer. Filtered on each call: the player's own alliance is only known some time after the start.</summary>
    public static IReadOnlyList<AllianceInvite> ReceivedInvites =>
        Received.Value.FindAll(static invite => !invite.Alliance.Equals(AllianceManager.CurrentAlliance));

    public override void Update()
    {
        if (WQGameManager.VisitMode || !WQEntityChunkManager.AllEntitiesLoaded || !AllianceManager.IsUnlocked || !SocialManager.FastConnectivityCheck())
            return;
        Box.Value.Update();
        if (Box.Value.Cursor is not { PendingMessages: > 0 } cursor)
            return;
        foreach (var message in cursor.NextMessages)
        {
            var invite = new AllianceInvite(message);
            if (invite.ReplyTo != 0)
                Received.Value.RemoveAll(known => known.MessageId == invite.ReplyTo);
            else if (invite.Alliance.Name.Length > 0)
                Received.Value.Add(invite);
        }
    }

    public static int GetUnreadInvitesCount() =>
        Box.Value.Conversation is { } box ? ReceivedInvites.Count(invite => invite.MessageId > box.MarkedReadMessageID) : 0;

    public static void MarkAllInvitesAsViewed()
    {
        if (GetUnreadInvitesCount() > 0)
            Box.Value.Conversation!.SetMarkedReadMessageID(Received.Value[^1].MessageId, null);
    }

    /// <summary>Cancels an invitation in the message box as well, so that it doesn't come back.</summary>
    public static void DeleteInvite(AllianceInvite invite, Action done) =>
        Box.Value.SendMessageTo(AllianceManager.LocalPlayerId, "", invite.Meta(invite.MessageId), problem =>
        {
            if (problem is null)
                Received.Value.Remove(invite);
            done();
        });

    /// <summary>Lets the player choose a friend to invite.</summary>
    public static void ChooseFriend(AllianceInfo alliance)
    {
        var friends = Haoyou.friendInfoDic.Values
            .Where(friend => friend.Uid != 0 && !AllianceManager.IsAllianceMember(friend.id))
            .OrderBy(static friend => friend.name, PlayerLanguage.NameOrder)
            .Select(friend => (friend.name, (Action)(() => SendInvite(friend, alliance))))
            .ToArray();
        if (friends.Length == 0)
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Alliances_NobodyToInvite") ?? "");
        else
            OptionsDialog.Open(VLoc.T("Dialogs", "AlliancesTieIn_SendAllianceInvite"), friends);
    }

    /// <param name="playerId">The player to invite.</param>
    /// <param name="alliance">The player's own alliance.</param>
    /// <param name="done">Gets what went wrong; null if nothing did.</param>
    public static void SendInvite(string playerId, AllianceInfo alliance, Action<string?> done) =>
        Box.Value.SendMessageTo(playerId, "", new AllianceInvite(alliance).Meta(0), done);

    private static void SendInvite(FriendInfo friend, AllianceInfo alliance) => SendInvite(friend.id, alliance, problem =>
    {
        var news = problem is null ? "AlliancesTieIn_SendAllianceInvite_Success" : "AlliancesTieIn_SendAllianceInvite_Failure";
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", news, "playerName", friend.name) ?? "");
    });
}
