namespace Shopvane;

/// <summary>Menus of what the player can do about somebody, or about an alliance. Each choice has to be confirmed, and tells how it ended.</summary>
public static class AllianceContextMenus
{
    private const string Success = "AllianceAR_Success";

    /// <summary>Stands for the accused player in a report about an alliance.</summary>
    private const string Nobody = "0";

    public static void OfAlliance(AllianceInfo alliance) => OptionsDialog.Open(
        alliance.Name,
        ReportName(alliance),
        Report("AllianceAR_ReportAllianceMotto", Nobody, $"Guild ID {alliance.Id} has an offensive motto: {alliance.Description}"));

    public static void OfInvite(AllianceInvite invite) => OptionsDialog.Open(
        invite.Alliance.Name,
        ReportName(invite.Alliance),
        ReportPlayer(invite.SenderPlayerId));

    /// <param name="changed">Called when the members have changed.</param>
    public static void OfMember(AllianceInfo alliance, AllianceMemberInfo member, Action changed)
    {
        List<(string, Action)> options = [ReportPlayer(member.Id)];
        if (alliance.Equals(AllianceManager.CurrentAlliance))
            options.Insert(0, Mute(WQConversationInfo.Get(alliance.ChatConversationId), member.Id));
        if (alliance.LocalPlayerIsLeader && !member.IsLeader)
        {
            options.Add((Text("AllianceMemberTile_PromoteMember"), () => Ask(
                "AllianceMemberTile_PromoteMember", "AllianceManager_AreYouSure_Promote", "AllianceMemberTile_PromotingMember", member.Name,
                done => alliance.PromoteMember(member.Id, done), Thank(changed))));
            options.Add((Text("AllianceMemberTile_EjectMember"), () => Ask(
                "AllianceMemberTile_EjectMember", "AllianceManager_AreYouSure_Eject", "AllianceMemberTile_EjectingMember", member.Name,
                done => alliance.KickMember(member.Id, member.Name, done), Thank(changed), isLoss: true)));
        }
        OptionsDialog.Open(member.Name, [.. options]);
    }

    /// <summary>The menu for a player outside the chat of alliances.</summary>
    public static void OfTalker(string name, string id, bool isMuted, Action change)
    {
        var key = isMuted ? "AllianceAR_UnblockPlayer" : "AllianceAR_BlockPlayer";
        OptionsDialog.Open(name, (Text(key), () => Question.Ask(Text(key), Text(key + "_AreYouSure"), change)), ReportPlayer(id));
    }

    /// <param name="changed">Called when the player has muted the sender, or no longer does.</param>
    public static void OfMessage(WQConversationInfo chat, AllianceChatMessage message, Action changed) => OptionsDialog.Open(
        message.PlayerName,
        Mute(chat, message.FromPlayerId, changed),
        ReportPlayer(message.FromPlayerId),
        (Text("AllianceAR_ReportMessage"), () => Ask(
            "AllianceAR_ReportMessage", "AllianceAR_ReportMessage_AreYouSure", "AllianceAR_SendingReport", null,
            done => chat.ReportMessage(message, "The message is offensive.", Simple(done)), Thank(changed))));

    /// <summary>Asks the player, shows a notice while it is being done, and says what went wrong.</summary>
    /// <param name="name">The name in the question.</param>
    /// <param name="succeeded">Runs after a success.</param>
    /// <param name="isLoss">Whether it gives up something: the confirming button is then red.</param>
    public static void Ask(
        string title, string question, string waiting, string? name, Action<Action<GuildsV2.CallbackArgs>> act,
        Action? succeeded = null, bool isLoss = false) =>
        Question.Ask(Text(title), VLoc.T2("Dialogs", question, "playerName", name) ?? "", () =>
        {
            var wait = WQGenericMultifunctionDialog.OpenLocalized(title, waiting)?.SwitchToWaiting();
            act(args =>
            {
                wait.Alive()?.Close();
                if (!AllianceManager.IsError(args))
                    succeeded?.Invoke();
            });
        }, isLoss: isLoss);

    private static (string, Action) Mute(WQConversationInfo chat, string player, Action? changed = null)
    {
        var isMuted = chat.ArePlayerIdMessagesHidden(player);
        var key = isMuted ? "AllianceAR_UnblockPlayer" : "AllianceAR_BlockPlayer";
        return (Text(key), () => Ask(key, key + "_AreYouSure", isMuted ? "AllianceAR_UnblockingPlayer" : "AllianceAR_BlockingPlayer", null, done =>
        {
            if (isMuted)
                chat.UnhideMessagesByTheSender(player, Simple(done));
            else
                chat.HideMessagesByTheSender(player, Simple(done));
        }, Thank(changed, isMuted ? Success : Success + "_BlockedPlayer")));
    }

    private static (string, Action) ReportPlayer(string id) => Report("AllianceAR_ReportPlayerName", id, "The player's name is offensive.");

    private static (string, Action) ReportName(AllianceInfo alliance) =>
        Report("AllianceAR_ReportAllianceName", Nobody, $"Guild ID {alliance.Id} has an offensive name: {alliance.Name}");

    /// <param name="player">The id of the accused player.</param>
    /// <param name="reason">What is wrong, in the language of those who read it.</param>
    private static (string, Action) Report(string key, string player, string reason)
    {
        return (Text(key), () => Ask(key, key + "_AreYouSure", "AllianceAR_SendingReport", null, Send, Thank()));

        void Send(Action<GuildsV2.CallbackArgs> done)
        {
            if (DaduClientV2.Singleton.CurrentSessionObject is not { } session)
            {
                Simple(done)(false);
                return;
            }
            var report = new OrderedMap
            {
                ["reporterQid"] = $"{session.Qid}",
                ["reportedQid"] = player,
                ["service"] = "guilds",
                ["categoryCodes"] = new List<object?> { 0 },
                ["reason"] = reason,
            };
            DaduClientV2.Singleton.CallImmediate("CSReport.create", report, answer => Simple(done)(!answer.Error));
        }
    }

    /// <summary>Makes a callback that tells the player that it is done.</summary>
    private static Action Thank(Action? changed = null, string key = Success) => () =>
    {
        ToasterHelper.ShowInfoToaster(Text(key));
        changed?.Invoke();
    };

    private static Action<bool> Simple(Action<GuildsV2.CallbackArgs> done) =>
        isDone => done(isDone ? AllianceProgrammaticResultArgs.Done : AllianceProgrammaticResultArgs.Offline);

    private static string Text(string key) => VLoc.T("Dialogs", key) ?? "";
}
