namespace Shopvane;

/// <summary>Where the valley talks: everybody with everybody, or the player with one.</summary>
public sealed class TownSquare : Component
{
    private const float SecondsBetweenLines = 1f;

    public Checkbox TabAll, TabPrivate;
    public SceneObject All, Private, PrivateBadge, SendButton, NoSendButton, VisitButton;
    public Label PrivateBadgeLabel, PeerLabel;
    public ChatLines AllLines, PrivateLines;
    public Grid Friends;
    public TextField InputField;

    private FriendInfo? peer;
    private double nextLine;

    private static ChatManager Chat => ChatManager.Instance;

    private bool IsPrivate => TabPrivate.IsOn;

    public static void Open() => Open(null);

    /// <param name="uid">With whom the player wants a word; null for nobody in particular.</param>
    public static void Open(ulong? uid) => FmRequest.WhenConnected(() => WQUIManager.Instance?.OpenCustomDialog<TownSquare>()?.TalkTo(uid));

    public override void Start()
    {
        ChatManager.SaidToAll += ShowLatest;
        ChatManager.Said += ShowAnswer;
        Haoyou.FriendsChanged += ShowFriends;
        TabAll.OnChanged = TabPrivate.OnChanged = _ => Switch();
        InputField.OnSubmitted = _ => OnSend();
        foreach (var said in Chat.WorldMsgDatas)
            AllLines.Add(said, said.msgs[0]);
        FmRequest.Send(NetProtocols.C_UI_CHAT_GROUP_ENTER, "i", 0);
        Haoyou.RefreshFriends();
        Switch();
    }

    public override void OnDestroy()
    {
        ChatManager.SaidToAll -= ShowLatest;
        ChatManager.Said -= ShowAnswer;
        Haoyou.FriendsChanged -= ShowFriends;
        FmRequest.Send(NetProtocols.C_UI_CHAT_GROUP_LEAVE);
    }

    public override void Update()
    {
        SendButton.Active = Clock.RealTime >= nextLine;
        NoSendButton.Active = !SendButton.Active;
        PrivateBadge.Active = Chat.UnReadNum > 0;
        PrivateBadgeLabel.Text = $"{Math.Min(99, Chat.UnReadNum)}";
    }

    /// <summary>Shows the conversation with somebody.</summary>
    public void TalkTo(ulong? uid)
    {
        if (uid is null || uid == SocialNet.UserID || People().Find(one => one.Uid == uid) is not { } friend)
            return;
        peer = friend;
        if (IsPrivate)
            Switch();
        else
            TabPrivate.IsOn = true;
    }

    [Callable]
    public void OnSend()
    {
        var text = InputField.Text.Trim();
        if (text.Length == 0 || !Post(NameManager.Instance?.ReplaceDisallowStrs(text) ?? text, null))
            return;
        InputField.Text = "";
    }

    [Callable]
    public void OnPictures() => WQUIManager.Instance?.OpenCustomDialog<SelectBigFace>()?.Setup(number => this != null && Post("", number));

    [Callable]
    public void OnVisit()
    {
        if (peer is not null)
            Haoyou.Visit(peer);
    }

    /// <returns>False when it has to wait; the words stay.</returns>
    private bool Post(string text, int? picture)
    {
        if (Clock.RealTime < nextLine || IsPrivate && peer is null)
            return false;
        if (!SocketManager.IsOnline())
        {
            ToasterHelper.ShowInfoToaster(GameText.Of("net_server_failed"));
            return false;
        }
        nextLine = Clock.RealTime + SecondsBetweenLines;
        var said = ChatMsg.FromPlayer(IsPrivate ? peer!.Uid : 0, text, picture);
        if (IsPrivate)
        {
            // The server hands it on at once, or keeps it for who is away.
            FmRequest.Send(NetProtocols.C_UI_OFFLINE_MESSAGE, "uuiw", said.srcUserId, said.dstUserId, (int)FmMessage.MSG_TYPE_CHAT, $"{said}");
            Chat.AddChat(said, peer);
        }
        else
        {
            FmRequest.Send(NetProtocols.C_UI_CHAT, "iuuiiwwwi", said.type, said.srcUserId, said.dstUserId, said.srcLevel, said.srcFace, said.srcIcon, said.srcName, said.msg, said.vip);
            Chat.AddWorldChat(said, true);
        }
        return true;
    }

    private void Switch()
    {
        All.Active = !IsPrivate;
        Private.Active = IsPrivate;
        if (!IsPrivate)
            return;
        peer ??= People().FirstOrDefault();
        PrivateLines.Clear();
        PeerLabel.Text = peer?.name ?? "";
        VisitButton.Active = peer is not null;
        if (peer is not null && Chat.ChatMsgDatas.GetValueOrDefault(peer.Uid) is { } conversation)
        {
            Chat.MarkRead(conversation);
            conversation.msgs.ForEach(said => PrivateLines.Add(conversation, said));
        }
        ShowFriends();
    }

    private void ShowLatest() => AllLines.Add(Chat.WorldMsgDatas[^1], Chat.WorldMsgDatas[^1].msgs[0]);

    private void ShowAnswer(ChatMsgData conversation)
    {
        if (IsPrivate && conversation.otherId == peer?.Uid)
        {
            Chat.MarkRead(conversation);
            PrivateLines.Add(conversation, conversation.msgs[^1]);
        }
        ShowFriends();
    }

    private void ShowFriends()
    {
        if (!IsPrivate)
            return;
        if (peer is null && People().Count > 0)
            Switch();
        else
            Friends.Fill<ChatFriendCard, FriendInfo>(People(), (card, friend) => card.Setup(this, friend, friend.Uid == peer?.Uid));
    }

    /// <summary>Friends, and whoever has something to say to the player; who was not heard yet comes first.</summary>
    private List<FriendInfo> People()
    {
        var people = Haoyou.friendInfoDic.Values.Where(static friend => friend.Uid != 0 || friend.IsBuiltIn).ToList();
        foreach (var said in Chat.ChatMsgDatas.Values.Concat(Chat.WorldMsgDatas))
            if (said.otherId != SocialNet.UserID && !people.Exists(one => one.Uid == said.otherId))
                people.Add(new FriendInfo($"{said.otherId}", said.name, said.face, said.level, false));
        return [.. people.OrderByDescending(static one => Chat.ChatMsgDatas.GetValueOrDefault(one.Uid)?.unreadNum ?? 0).ThenByDescending(static one => Chat.ChatMsgDatas.ContainsKey(one.Uid))];
    }
}
