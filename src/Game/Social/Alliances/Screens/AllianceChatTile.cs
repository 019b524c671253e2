namespace Shopvane;

/// <summary>A line of the alliance's chat: somebody's words, the player's own, a request for a helping hand, or news.</summary>
public sealed class AllianceChatTile : Component
{
    private const float NewsRoom = 36f;

    public SceneObject Theirs, Mine, Request, News;
    public Sprite Face, OwnFace, Bubble, OwnBubble, RequestFace, NewsGround;
    public Label NameLabel, LevelLabel, MessageLabel, OwnMessageLabel, RequestLabel, RequestDetail, NewsLabel;
    public SceneObject LendButton, Answered;

    private AllianceChatPanel panel;

    public AllianceChatMessage Message { get; private set; } = null!;

    public void Setup(AllianceChatPanel owner, AllianceChatMessage message)
    {
        (panel, Message) = (owner, message);
        var isRequest = message.Type == AllianceChatMessage.kTypeRequestHero;
        var isChat = message.Type == AllianceChatMessage.kTypeChat;
        Request.Active = isRequest;
        Mine.Active = isChat && message.FromMyself;
        Theirs.Active = isChat && !message.FromMyself;
        News.Active = !isRequest && !isChat;
        if (isRequest)
        {
            ShowFace(RequestFace);
            RequestLabel.Text = (message.FromMyself
                ? VLoc.T("Dialogs", "Alliances_YouAsked")
                : VLoc.T2("Dialogs", "Alliances_NeedsAHand", "memberName", message.PlayerName)) ?? "";
            RequestDetail.Text = message.FromMyself ? "" : VLoc.T("Dialogs", "Alliances_NeedsAHandDetail") ?? "";
            RequestDetail.Text = WithAge(RequestDetail.Text);
            LendButton.Active = !message.FromMyself;
            Answered.Active = false;
        }
        else if (Mine.Active)
        {
            ShowFace(OwnFace);
            Write(OwnMessageLabel, OwnBubble);
        }
        else if (Theirs.Active)
        {
            ShowFace(Face);
            NameLabel.Text = message.PlayerName;
            LevelLabel.Text = WithAge(VLoc.T2("Dialogs", "Alliances_Level", "level", message.Level) ?? "");
            LevelLabel.Owner.PutAfter(NameLabel);
            Write(MessageLabel, Bubble);
        }
        else
        {
            NewsLabel.Text = Describe();
            NewsGround.Owner.LocalScale = NewsGround.Owner.LocalScale with { X = NewsLabel.PrintedSize.X + 2f * NewsRoom };
        }
    }

    /// <summary>Shows who has helped, in place of the button for it.</summary>
    public void MarkAsAnswered(AllianceChatMessage lend)
    {
        LendButton.Active = false;
        Answered.Active = true;
        RequestLabel.Text = (lend.FromMyself
            ? VLoc.T2("Dialogs", "Alliances_YouHelped", "receiverName", Message.PlayerName)
            : VLoc.T2("Dialogs", "Alliances_OtherHelped", "senderName", lend.PlayerName, "receiverName", Message.PlayerName)) ?? "";
        RequestDetail.Text = "";
    }

    [Callable]
    public void OnLend() => panel.Lend(Message);

    [Callable]
    public void OnOptions() => panel.Options(Message);

    /// <summary>Adds how long ago the line was written, unless it is less than a minute.</summary>
    private string WithAge(string text)
    {
        var seconds = (int)Math.Clamp(WQTime.CurrentUnix() - Message.CreationTime, 0.0, int.MaxValue);
        if (seconds < WQTime.MINUTE)
            return text;
        var age = VLoc.T2("Dialogs", "Alliances_Ago", "time", WQTime.SecondsAsFormattedString(seconds, 1));
        return text.Length > 0 ? $"{text} · {age}" : age ?? "";
    }

    private void ShowFace(Sprite face)
    {
        if (Message.FromMyself)
            IconManager.ShowOwnHead(face);
        else
            IconManager.Show(AllianceMemberInfo.FaceOf(Message.FromPlayerId), face);
    }

    private void Write(Label label, Sprite bubble)
    {
        label.Text = Message.Visibility switch
        {
            MessageVisibility.Normal => Message.Text ?? "",
            MessageVisibility.UserHidden or MessageVisibility.UserBlocked => VLoc.T("Dialogs", "AllianceChatPanel_UserBlocked") ?? "",
            _ => VLoc.T("Dialogs", "AllianceChatPanel_MessageBlocked") ?? "",
        };
        ChatLine.Fit(label, bubble);
    }

    private string Describe() => (Message.Type switch
    {
        AllianceChatMessage.kTypePlayerJoined =>
            VLoc.T2("Dialogs", "AllianceChatPanel_PlayerJoined", "memberName", Message.PlayerName),
        AllianceChatMessage.kTypePlayerLeft =>
            VLoc.T2("Dialogs", "AllianceChatPanel_PlayerLeft", "memberName", Message.PlayerName),
        AllianceChatMessage.kTypePlayerKicked =>
            VLoc.T2("Dialogs", "AllianceChatPanel_PlayerKicked", "kickerName", Message.PlayerName, "kickedName", Message.KickedName),
        _ => null,
    }) ?? "";
}
