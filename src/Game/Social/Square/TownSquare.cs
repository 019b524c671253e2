namespace Shopvane;

/// <summary>The window for talking, with everybody in the valley or with one other player. The inbox is here as well.</summary>
public sealed class TownSquare : Component
{
    private const float TALK_CD_TIME = 1f, EnterSeconds = 10f;
    private const int Most = 99;

    public Checkbox TabAll, TabPrivate, TabMessages;
    public SceneObject All, Private, Messages, PrivateBadge, MessagesBadge, VisitButton, PacketNews, Spinner, Failure;
    public Label PrivateBadgeLabel, MessagesBadgeLabel, PeerLabel, StateLabel, PacketLabel;
    public Sprite PeerDot;
    public ChatLines AllLines, PrivateLines;
    public Grid Friends;

    private static TownSquare? instance;

    private FriendInfo? peer;
    private double nextLine, givesUp;

    private static ChatManager Chat => ChatManager.Instance;

    /// <summary>Whether the short pause after the player's last line is over.</summary>
    public bool CanPost => Clock.RealTime >= nextLine;

    private bool IsPrivate => TabPrivate.IsOn;
    private static bool IsThere => Chat.GroupId.Length > 0;

    public static void Open() => Open(null);

    /// <param name="uid">The player to talk with; null for nobody in particular.</param>
    public static void Open(ulong? uid) => FmRequest.WhenConnected(() =>
    {
        if (instance.Alive() is { } square)
        {
            // The window is open already, covered by the player card that leads here.
            WQUIManager.Instance?.GetOpenDialogs()[^1].CloseDialog(isCancel: false, immediately: false);
            square.TalkTo(uid);
        }
        else
            WQUIManager.Instance?.OpenCustomDialog<TownSquare>()?.TalkTo(uid);
    });

    /// <summary>Takes the server's answer about whether somebody is playing just now, and where to reach them.</summary>
    public static void SGotUserInfo(ulong uid, uint cid, uint eid, bool online)
    {
        if (instance.Alive() is not { peer: { } asked } square || asked.Uid != uid)
            return;
        square.peer = asked with { cid = cid, eid = eid, online = online };
        square.ShowState();
    }

    public override void Attached() => instance = this;

    public override void Start()
    {
        ChatManager.SaidToAll += ShowLatest;
        ChatManager.Said += ShowAnswer;
        Haoyou.FriendsChanged += ShowFriends;
        RedPacketNews.Changed += ShowPacket;
        TabAll.OnChanged = TabPrivate.OnChanged = TabMessages.OnChanged = isOn =>
        {
            if (isOn)
                Switch();
        };
        foreach (var said in Chat.WorldMsgDatas)
            AllLines.Add(said, said.msgs[0]);
        TryEnterWorldChatRoom();
        Haoyou.RefreshFriends();
        ShowPacket();
        Switch();
    }

    public override void OnDestroy()
    {
        ChatManager.SaidToAll -= ShowLatest;
        ChatManager.Said -= ShowAnswer;
        Haoyou.FriendsChanged -= ShowFriends;
        RedPacketNews.Changed -= ShowPacket;
        FmRequest.Send(NetProtocols.C_UI_CHAT_GROUP_LEAVE);
    }

    public override void Update()
    {
        Count(Chat.UnReadNum, PrivateBadge, PrivateBadgeLabel);
        Count(NotifyManager.Instance.unreadNum, MessagesBadge, MessagesBadgeLabel);
        Spinner.Active = !IsThere && !Failure.Active;
        if (!Spinner.Active || Clock.RealTime < givesUp)
            return;
        SocketManager.Instance?.Disconnect();
        Failure.Active = true;
    }

    /// <summary>Joins the group on the square for the player's age. Also called to come back after a failure.</summary>
    [Callable]
    public void TryEnterWorldChatRoom()
    {
        Chat.GroupId = "";
        Failure.Active = false;
        givesUp = Clock.RealTime + EnterSeconds;
        StartRoutine(Enter());
    }

    public override void OnApplicationFocus(bool focused)
    {
        if (focused && !SocketManager.IsOnline() && SocketManager.IsNetworkOpen)
            TryEnterWorldChatRoom();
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
    public void OnVisit()
    {
        if (peer is not null)
            FriendInfoDialogScript.Visit(peer);
    }

    /// <summary>Opens the menu that mutes or reports the other player.</summary>
    [Callable]
    public void OnOptions()
    {
        if (peer is { } who)
            AllianceContextMenus.OfTalker(who.name, who.id, ChatManager.IsMuted(who.Uid), () => Chat.Mute(who.Uid, !ChatManager.IsMuted(who.Uid)));
    }

    [Callable]
    public static void OnRush() => RedPacketNews.Grab();

    [Callable]
    public static void OnRanks() => WQUIManager.Instance?.OpenDialogByName("RankLists");

    [Callable]
    public static void OnName() => WQUIManager.Instance?.OpenDialogByName("Profile");

    /// <summary>Lets the player give a red packet to everybody or, in private, to the other player.</summary>
    public void OnRedPacket()
    {
        if (!SocketManager.IsOnline())
            ToasterHelper.ShowInfoToaster(GameText.Of("packet_offline"));
        else if (!IsPrivate || peer is not null)
            WQUIManager.Instance?.OpenCustomDialog<SelectRedPacketScript>()?.Receiver = IsPrivate ? (peer!.Uid, peer.name) : null;
    }

    /// <summary>Posts a picture. The last ones are entrances for everybody to see: from a private talk they lead back to the square.</summary>
    public bool OnBigFaceSelected(int index)
    {
        if (index < SelectBigFace.ENTER_SHOW_START_INDEX)
            return Post("", index);
        if (IsPrivate)
            TabAll.IsOn = true;
        if (!IsThere || !SocketManager.IsOnline())
            return false;
        FmRequest.Send(NetProtocols.C_UI_ANI, "ww", GameRegister.getPlayerName(), $"{index}");
        return true;
    }

    /// <returns>False when nothing can be sent yet.</returns>
    public bool Post(string text, int? picture = null)
    {
        if (!CanPost || (IsPrivate ? peer is null : !IsThere))
            return false;
        if (!SocketManager.IsOnline())
        {
            ToasterHelper.ShowInfoToaster(GameText.Of("net_server_failed"));
            return false;
        }
        nextLine = Clock.RealTime + TALK_CD_TIME;
        if (IsPrivate)
            Chat.SendPrivate(ChatMsg.FromPlayer(peer!.Uid, text, picture), peer);
        else
            Chat.SendWorld(ChatMsg.FromPlayer(0, text, picture));
        return true;
    }

    public void ShowConversation()
    {
        PrivateLines.Clear();
        if (peer is null || Chat.ChatMsgDatas.GetValueOrDefault(peer.Uid) is not { } conversation)
            return;
        ChatManager.MarkRead(conversation);
        conversation.msgs.ForEach(said => PrivateLines.Add(conversation, said));
    }

    private static void Count(int waiting, SceneObject badge, Label number)
    {
        badge.Active = waiting > 0;
        if (waiting > 0)
            number.Text = $"{Math.Min(Most, waiting)}";
    }

    private void Switch()
    {
        All.Active = TabAll.IsOn;
        Private.Active = IsPrivate;
        Messages.Active = TabMessages.IsOn;
        if (!IsPrivate)
            return;
        peer ??= People().FirstOrDefault();
        if (peer is not null)
            FmRequest.Send(NetProtocols.C_UI_USERINFO, "l", (long)peer.Uid);
        ShowState();
        ShowConversation();
        ShowFriends();
    }

    private void ShowState()
    {
        PeerLabel.Text = peer?.name ?? "";
        VisitButton.Active = PeerDot.Owner.Active = peer is not null;
        PeerDot.SpriteName = peer is { online: true } ? "dot-online" : "dot-away";
        StateLabel.Text = peer is null ? "" : VLoc.T("Dialogs", peer.online ? "Chat_Home" : "Chat_Away") ?? "";
    }

    private void ShowPacket()
    {
        PacketNews.Active = RedPacketNews.Current is not null;
        if (RedPacketNews.Current is { } packet)
            PacketLabel.Text = VLoc.T2("Dialogs", "Chat_PacketNews", "name", packet.name) ?? "";
    }

    private void ShowLatest() => AllLines.Add(Chat.WorldMsgDatas[^1], Chat.WorldMsgDatas[^1].msgs[0]);

    private void ShowAnswer(ChatMsgData conversation)
    {
        if (IsPrivate && conversation.otherId == peer?.Uid)
        {
            ChatManager.MarkRead(conversation);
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

    /// <summary>Friends, and everybody whose words are still kept. Those with unread messages come first.</summary>
    private static List<FriendInfo> People()
    {
        var people = Haoyou.friendInfoDic.Values.Where(static friend => friend.Uid != 0 || friend.IsBuiltIn).ToList();
        foreach (var said in Chat.ChatMsgDatas.Values.Concat(Chat.WorldMsgDatas))
            if (said.otherId != SocialNet.UserID && !people.Exists(one => one.Uid == said.otherId))
                people.Add(said.Other);
        return people
            .OrderByDescending(static one => Chat.ChatMsgDatas.GetValueOrDefault(one.Uid)?.unreadNum ?? 0)
            .ThenByDescending(static one => Chat.ChatMsgDatas.ContainsKey(one.Uid))
            .ToList();
    }

    private IEnumerator Enter()
    {
        // After the window was minimised, the session connects by itself, and takes no other call meanwhile.
        while (SocketManager.socketState == SocketManager.SOCKET_CONNECTING)
            yield return null;
        SocketManager.Instance?.TrySend(problem =>
        {
            if (this == null)
                return;
            Failure.Active = problem.Length > 0;
            if (problem.Length == 0)
                FmRequest.Send(NetProtocols.C_UI_CHAT_GROUP_ENTER, "i", GameRegister.AgeGroup);
        });
    }
}
