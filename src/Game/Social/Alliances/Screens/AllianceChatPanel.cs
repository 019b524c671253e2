namespace Shopvane;

/// <summary>The alliance's chat: words, and helping hands who are asked for and sent.</summary>
public sealed class AllianceChatPanel : Component
{
    private const int MessageLimit = 97, Experience = 5;
    private const float SecondsBetweenLines = 1f, SecondsToSend = 5f;

    public Label Title, MemberCountLabel, RequestLabel;
    public AllianceBanner Banner;
    public Table Lines;
    public DraggablePanel List;
    public SceneObject LineTemplate, Spinner, RequestButton, NoRequestButton, SendButton, NoSendButton;
    public TextField InputField;

    private readonly List<AllianceChatTile> tiles = [];

    /// <summary>The first helper who was sent for each request, by the request's id.</summary>
    private readonly Dictionary<long, AllianceChatMessage> answers = [];

    private WQConversationInfo? chat;
    private WQConversationMessageCursor? cursor;
    private double nextLine, givesUp;

    /// <summary>Shown while a helper is being sent to somebody.</summary>
    private WQGenericMultifunctionDialog? wait;

    private bool isOpenSinceBefore;
    private int scrollsDown;

    public static void Open()
    {
        if (AllianceManager.CurrentAlliance is null)
            WQGenericDialog.OpenLocalized("AllianceError_Title", "AllianceChatPanel_NotInAlliance", "AllianceCommon_OK", null);
        else if (AllianceChatManager.Conversation is null)
            AllianceManager.ShowErrorDialog("NOT_CONNECTED_TO_CHAT");
        else
            WQUIManager.Instance?.OpenCustomDialog<AllianceChatPanel>();
    }

    public override void Start()
    {
        AllianceManager.KickedFromAlliance += Close;
        AllianceChatManager.ConversationChanged += Begin;
        LineTemplate.Active = false;
        InputField.OnSubmitted = _ => OnSend();
        if (AllianceManager.CurrentAlliance is { } alliance)
        {
            Title.Text = alliance.Name;
            Banner.Show(alliance.BannerIcon);
            MemberCountLabel.Text = VLoc.T2("Dialogs", "AllianceChatPanel_Members", "count", alliance.MemberCount) ?? "";
        }
        Begin();
    }

    public override void OnDestroy()
    {
        AllianceManager.KickedFromAlliance -= Close;
        AllianceChatManager.ConversationChanged -= Begin;
        // The notice that asks to wait has no button to close it.
        EndWaiting(null);
    }

    public override void Update()
    {
        SendButton.Active = Clock.RealTime >= nextLine;
        NoSendButton.Active = !SendButton.Active;
        ShowRequest();
        if (wait.Alive() is not null && Clock.RealTime >= givesUp)
            EndWaiting("AllianceChatPanel_SendKnightErrorBody");
        if (cursor is { PendingMessages: > 0 })
            ReadNews();
        // New lines are only laid out at the end of the frame, so scrolling to them has to wait.
        if (scrollsDown > 0 && --scrollsDown == 0)
            List.ShowFrom(1f);
    }

    [Callable]
    public void OnSend()
    {
        var text = InputField.Text.Trim();
        if (text.Length == 0 || chat is null || Clock.RealTime < nextLine)
            return;
        nextLine = Clock.RealTime + SecondsBetweenLines;
        InputField.Text = "";
        chat.SendMessage(NameManager.Instance?.ReplaceDisallowStrs(text) ?? text, new AllianceChatMessage(AllianceChatMessage.kTypeChat).Meta, problem =>
        {
            AllianceManager.RaiseAllianceSendChat();
            if (problem is null)
            {
                WQEngineNotifications.RaiseSound("sndCoopSendMessage");
                return;
            }
            // Put the text back, so that the player needn't type it again.
            if (this != null && InputField.Text.Length == 0)
                InputField.Text = text;
            AllianceManager.ShowErrorDialog("NOT_CONNECTED_TO_CHAT");
        });
    }

    [Callable]
    public void OnRequestKnight()
    {
        if (chat is not null)
            AllianceKnightsManager.Request(chat);
    }

    [Callable]
    public void OnMyAlliance()
    {
        Close();
        AllianceManager.OpenManagerOrLockedDialog();
    }

    public void Options(AllianceChatMessage message) => AllianceContextMenus.OfMessage(chat!, message, () =>
    {
        if (this != null)
            Begin();
    });

    /// <summary>Lets the player choose a helper, who then goes to whoever has asked.</summary>
    public void Lend(AllianceChatMessage request) => WQUIManager.Instance?.OpenCustomDialog<HelpingHandDialog>()?.Setup(hand =>
    {
        if (this == null)
            return false;
        if (answers.ContainsKey(request.MessageID))
        {
            TellOfFailure("AllianceChatPanel_SendKnightFailureBody");
            return false;
        }
        var lend = new AllianceChatMessage(AllianceChatMessage.kTypeLendHero)
        {
            ReplyTo = request.MessageID, ToPlayerId = request.FromPlayerId, LendHeroId = hand, LendTimestamp = WQTime.CurrentUnix(),
        };
        wait = WQGenericMultifunctionDialog.OpenLocalized("AllianceChatPanel_SendKnightWaitTitle", "AllianceChatPanel_SendKnightWaitBody")?.SwitchToWaiting();
        givesUp = Clock.RealTime + SecondsToSend;
        chat!.SendMessage(null, lend.Meta, problem =>
        {
            if (problem is not null)
                EndWaiting("AllianceChatPanel_SendKnightErrorBody");
        });
        AllianceManager.RaiseAllianceLendHero(request.FromPlayerId);
        return true;
    });

    private void Close()
    {
        if (this != null)
            WQUIManager.CloseDialog(Owner);
    }

    private void Begin()
    {
        tiles.ForEach(static tile => Destroy(tile.Owner));
        tiles.Clear();
        answers.Clear();
        isOpenSinceBefore = false;
        chat = AllianceChatManager.Conversation;
        cursor = chat is null ? null : new WQConversationMessageCursor(chat);
        Spinner.Active = chat is null;
    }

    private void ReadNews()
    {
        var last = 0L;
        foreach (var message in cursor!.NextMessages)
        {
            last = Math.Max(last, message.MessageID);
            Handle(new AllianceChatMessage(message));
        }
        for (; tiles.Count > MessageLimit; tiles.RemoveAt(0))
            Destroy(tiles[0].Owner);
        chat!.SetMarkedReadMessageID(last, null);
        isOpenSinceBefore = true;
        scrollsDown = 3;
    }

    private void Handle(AllianceChatMessage message)
    {
        if (message.Type == AllianceChatMessage.kTypeLendHero)
        {
            if (!answers.TryAdd(message.ReplyTo, message))
            {
                if (isOpenSinceBefore && message.FromMyself)
                    EndWaiting("AllianceChatPanel_SendKnightFailureBody");
                return;
            }
            tiles.Find(tile => tile.Message.MessageID == message.ReplyTo)?.MarkAsAnswered(message);
            if (isOpenSinceBefore && message.FromMyself)
            {
                EndWaiting(null);
                Thank(message);
            }
            return;
        }
        if (message.Type.Length == 0 || chat!.ArePlayerIdMessagesHidden(message.FromPlayerId) && message.Type == AllianceChatMessage.kTypeRequestHero)
            return;
        if (isOpenSinceBefore && !message.FromMyself)
            WQEngineNotifications.RaiseSound("sndCoopRecvMessage");
        var tile = Instantiate(LineTemplate, Lines.Owner).Get<AllianceChatTile>()!;
        tile.Owner.Active = true;
        tile.Setup(this, message);
        tiles.Add(tile);
        Lines.Reposition();
    }

    /// <param name="problem">The key of a text that says why nobody goes; null when all is well.</param>
    private void EndWaiting(string? problem)
    {
        if (wait.Alive() is not { } waiting)
            return;
        waiting.Close();
        wait = null;
        if (problem is not null)
            TellOfFailure(problem);
    }

    private static void TellOfFailure(string problem) =>
        WQGenericDialog.OpenLocalized("AllianceChatPanel_SendKnightFailureTitle", problem, "AllianceChatPanel_SendKnightDone", null);

    /// <summary>Rewards the player for being the first to help.</summary>
    private static void Thank(AllianceChatMessage lend)
    {
        AllianceManager.TrackDonatedKnight(lend.ToPlayerId);
        InventoryHelper.AddItem("flags", "donatedTotal", 1, "Achievements");
        InventoryHelper.AddItem("flags", "donated" + lend.LendHeroId, 1, "Achievements");
        InventoryHelper.AddItem("currency", "xp", Experience, "GuildLendReward");
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQEngineNotifications.RaiseSound("sndCoopSendHelpingHand");
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Alliances_Helped", "name", AllianceMemberInfo.NameOf(lend.ToPlayerId), "count", Experience) ?? "");
    }

    private void ShowRequest()
    {
        var canRequest = AllianceKnightsManager.CanRequestKnights;
        RequestButton.Active = canRequest;
        NoRequestButton.Active = !canRequest;
        if (canRequest)
            return;
        if (AllianceKnightsManager.NumKnights >= AllianceKnightsManager.MaxKnightsAllowed)
            RequestLabel.Text = VLoc.T("Dialogs", "AllianceChatPanel_KnightRequestMax") ?? "";
        else
        {
            var wait = WQTime.SecondsAsFormattedString((int)WQTime.SecondsUntil(AllianceKnightsManager.NextKnightRequestTimestamp), 2);
            RequestLabel.Text = VLoc.T2("Dialogs", "AllianceChatPanel_KnightCountdown", "time", wait) ?? "";
        }
    }
}
