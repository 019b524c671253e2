namespace Shopvane;

/// <summary>What can be done about somebody, or an alliance. Each is asked once more, and tells how it ended.</summary>
public static class AllianceContextMenus
{
    public static void OfAlliance(AllianceInfo alliance) => OptionsDialog.Open(
        alliance.Name,
        ReportName(alliance),
        Report("AllianceAR_ReportAllianceMotto", "allianceMotto", alliance.Id, alliance.Description));

    public static void OfInvite(AllianceInvite invite) => OptionsDialog.Open(
        invite.Alliance.Name,
        ReportName(invite.Alliance),
        ReportPlayer(invite.SenderPlayerId, invite.SenderName));

    /// <param name="changed">The members are others now.</param>
    public static void OfMember(AllianceInfo alliance, AllianceMemberInfo member, Action changed)
    {
        List<(string, Action)> options = [ReportPlayer(member.Id, member.Name)];
        if (alliance.Equals(AllianceManager.CurrentAlliance))
            options.Insert(0, Mute(WQConversationInfo.Get(alliance.ChatConversationId), member.Id));
        if (alliance.LocalPlayerIsLeader && !member.IsLeader)
        {
            options.Add((Text("AllianceMemberTile_PromoteMember"), () => Ask(
                "AllianceMemberTile_PromoteMember", "AllianceManager_AreYouSure_Promote", "AllianceMemberTile_PromotingMember", member.Name,
                done => alliance.PromoteMember(member.Id, done), changed)));
            options.Add((Text("AllianceMemberTile_EjectMember"), () => Ask(
                "AllianceMemberTile_EjectMember", "AllianceManager_AreYouSure_Eject", "AllianceMemberTile_EjectingMember", member.Name,
                done => alliance.KickMember(member.Id, member.Name, done), changed)));
        }
        OptionsDialog.Open(member.Name, [.. options]);
    }

    /// <summary>Somebody outside of all alliances.</summary>
    public static void OfTalker(string name, string id, bool isMuted, Action change)
    {
        var key = isMuted ? "AllianceAR_UnblockPlayer" : "AllianceAR_BlockPlayer";
        OptionsDialog.Open(name, (Text(key), () => Question.Ask(Text(key), Text(key + "_AreYouSure"), change)), ReportPlayer(id, name));
    }

    /// <param name="changed">The player may hear somebody no more, or again.</param>
    public static void OfMessage(WQConversationInfo chat, AllianceChatMessage message, Action changed) => OptionsDialog.Open(
        message.PlayerName,
        Mute(chat, message.FromPlayerId, changed),
        ReportPlayer(message.FromPlayerId, message.PlayerName),
        (Text("AllianceAR_ReportMessage"), () => Ask(
            "AllianceAR_ReportMessage", "AllianceAR_ReportMessage_AreYouSure", "AllianceAR_SendingReport", null,
            done => chat.ReportMessage(message, null, Simple(done)), changed)));

    /// <summary>Asks, does it, and says how it ended.</summary>
    /// <param name="name">Whom it is about.</param>
    /// <param name="succeeded">Runs after a success.</param>
    public static void Ask(string title, string question, string waiting, string? name, Action<Action<GuildsV2.CallbackArgs>> act, Action? succeeded = null) =>
        Question.Ask(Text(title), VLoc.T2("Dialogs", question, "playerName", name) ?? "", () =>
        {
            var wait = WQGenericMultifunctionDialog.OpenLocalized(title, waiting)?.SwitchToWaiting();
            act(args =>
            {
                wait.Alive()?.Close();
                if (!AllianceManager.IsError(args))
                    succeeded?.Invoke();
            });
        });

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
        }, changed));
    }

    private static (string, Action) ReportPlayer(string id, string name) => Report("AllianceAR_ReportPlayerName", "playerName", id, name);

    private static (string, Action) ReportName(AllianceInfo alliance) =>
        Report("AllianceAR_ReportAllianceName", "allianceName", alliance.Id, alliance.Name);

    /// <param name="about">What is reported, as those who read it call it.</param>
    private static (string, Action) Report(string key, string about, string id, string text)
    {
        return (Text(key), () => Ask(
            key, key + "_AreYouSure", "AllianceAR_SendingReport", null,
            Send, static () => ToasterHelper.ShowInfoToaster(Text("AllianceAR_Success"))));

        void Send(Action<GuildsV2.CallbackArgs> done)
        {
            var report = new OrderedMap { ["type"] = about, ["id"] = id, ["text"] = text };
            DaduClientV2.Singleton.CallImmediate("CSReport.create", report, answer => Simple(done)(!answer.Error));
        }
    }

    private static Action<bool> Simple(Action<GuildsV2.CallbackArgs> done) =>
        isDone => done(isDone ? AllianceProgrammaticResultArgs.Done : AllianceProgrammaticResultArgs.Offline);

    private static string Text(string key) => VLoc.T("Dialogs", key) ?? "";
}
