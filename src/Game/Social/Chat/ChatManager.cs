namespace Shopvane;

/// <summary>What was said with each other player and to everybody, which is kept in files, and in the family, which lasts as long as the game runs.</summary>
public sealed partial class ChatManager : Singleton<ChatManager>
{
    public const int MAX_WORLD_CHAT_COUNT = 50;
    public const int CHAT_TYPE_NORMAL = 0;
    public const int CHAT_TYPE_RED_PACKET = 1;

    /// <summary>Limits for a message, and for unread conversations with strangers: without them others could fill the disk.</summary>
    private const int MostLetters = 1000, MostUnread = 100;

    private const string MutedPlayers = "MutedPlayers";

    public const string FaceText = "[表情]";

    /// <summary>Raised when the player has sent or received a private message.</summary>
    public static event Action<ChatMsgData>? Said;

    public static event Action? SaidToAll;

    public static event Action? SaidToFamily;

    public ChatManager() => LoadAll();

    /// <summary>The group of players with whom the player stands on the square; empty while there is none.</summary>
    public string GroupId { get; set; } = "";

    /// <summary>Private conversations, by the other player's id.</summary>
    public Dictionary<ulong, ChatMsgData> ChatMsgDatas { get; } = [];

    /// <summary>The latest messages to everybody, the oldest first.</summary>
    public List<ChatMsgData> WorldMsgDatas { get; } = [];

    /// <summary>The latest messages in the family, the oldest first.</summary>
    public List<ChatMsgData> FamilyMsgDatas { get; } = [];

    /// <summary>How many messages have come in the family that the player hasn't seen.</summary>
    public int FamilyUnread { get; private set; }

    public int UnReadNum => ChatMsgDatas.Values.Sum(static conversation => conversation.unreadNum);

    private static string[] Muted => Prefs.GetString(MutedPlayers).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether the player has muted somebody, both in private and on the square.</summary>
    public static bool IsMuted(ulong who) => Muted.Contains($"{who}");

    public void Mute(ulong who, bool isMuted)
    {
        Prefs.SetString(MutedPlayers, string.Join(',', Muted.Where(one => one != $"{who}").Concat(isMuted ? [$"{who}"] : [])));
        // Keep a conversation with somebody who was only heard on the square: the player could not find them again to unmute them.
        if (isMuted && !ChatMsgDatas.ContainsKey(who) && WorldMsgDatas.Find(said => said.otherId == who) is { } heard)
            Save(ChatMsgDatas[who] = Begin(heard.Other));
    }

    /// <summary>Adds a private message that the player has sent or received.</summary>
    /// <param name="peer">The other player, if this one may be the first to write.</param>
    public void AddChat(ChatMsg chat, FriendInfo? peer = null)
    {
        var isOwn = chat.srcUserId == SocialNet.UserID;
        if (!isOwn && (chat.dstUserId != SocialNet.UserID || IsMuted(chat.srcUserId)))
            return;
        var other = isOwn ? chat.dstUserId : chat.srcUserId;
        var isStranger = !isOwn && !Haoyou.friendInfoDic.ContainsKey($"{other}");
        if (!ChatMsgDatas.TryGetValue(other, out var conversation)
            && isStranger
            && ChatMsgDatas.Values.Count(static one => one.unreadNum > 0) >= MostUnread)
            return;
        if (conversation is null)
            ChatMsgDatas[other] = conversation = isOwn && peer is not null ? Begin(peer) : Begin(other, chat);
        if (!isOwn)
        {
            conversation.name = chat.srcName;
            conversation.level = chat.srcLevel;
            conversation.face = chat.srcFace;
            conversation.vip = chat.vip;
        }
        conversation.msgs.Add(new ChatMsgContent(chat.srcUserId, chat.type == 1 ? CHAT_TYPE_RED_PACKET : CHAT_TYPE_NORMAL, ContentOf(chat)));
        if (!isOwn)
        {
            conversation.unreadNum++;
            WQEngineNotifications.RaiseAlertManagerUpdate();
        }
        Save(conversation);
        Said?.Invoke(conversation);
    }

    /// <summary>Sends a private message. The other player gets it at once, or when they play again.</summary>
    public void SendPrivate(ChatMsg said, FriendInfo? peer)
    {
        if (peer is { online: true, cid: not 0 })
            NetworkManager.Connector.Alive()?.Send(new ChatRequest(said, peer.cid, peer.eid));
        else
            FmRequest.Send(NetProtocols.C_UI_OFFLINE_MESSAGE, "uuiw", said.srcUserId, said.dstUserId, (int)FmMessage.MSG_TYPE_CHAT, $"{said}");
        AddChat(said, peer);
    }

    /// <summary>Sends a red packet by a private message.</summary>
    public void SendPacket(ulong to, string gems)
    {
        var packet = ChatMsg.FromPlayer(to, gems);
        packet.type = CHAT_TYPE_RED_PACKET;
        SendPrivate(packet, Haoyou.friendInfoDic.GetValueOrDefault($"{to}") ?? WorldMsgDatas.Find(said => said.otherId == to)?.Other);
    }

    /// <summary>Says something to everybody.</summary>
    public void SendWorld(ChatMsg said)
    {
        FmRequest.Send(
            NetProtocols.C_UI_CHAT, "iuuiiwwwi",
            said.type, said.srcUserId, said.dstUserId, said.srcLevel, said.srcFace, said.srcIcon, said.srcName, said.msg, said.vip);
        AddWorldChat(said, local: true);
    }

    /// <summary>Opens a red packet that the player was sent.</summary>
    /// <returns>Its gems; 0 for one that was opened before.</returns>
    public static int OpenPacket(ChatMsgData conversation, ChatMsgContent packet)
    {
        var place = conversation.msgs.FindIndex(one => ReferenceEquals(one, packet));
        if (place < 0 || packet.srcUserId == SocialNet.UserID || packet.Gems <= 0 || packet.IsOpened)
            return 0;
        conversation.msgs[place] = packet with { content = packet.content + ChatMsgContent.Opened };
        SaveAfterGame(conversation);
        return packet.Gems;
    }

    public static void MarkRead(ChatMsgData conversation)
    {
        if (conversation.unreadNum == 0)
            return;
        conversation.unreadNum = 0;
        Save(conversation);
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <param name="cm">A message to everybody.</param>
    /// <param name="local">Whether the player has just sent it. The server sends it back later, which is ignored.</param>
    public void AddWorldChat(ChatMsg cm, bool local)
    {
        // The game's own news come from number 0, without a name. A friend whom everybody has shares that number, and may be muted.
        if (!local && (cm.srcUserId == SocialNet.UserID || cm is not { srcUserId: 0, srcName: "" } && IsMuted(cm.srcUserId)))
            return;
        Keep(WorldMsgDatas, cm);
        Write(Everybody, string.Join('\n', WorldMsgDatas.Select(TextOf)));
        SaidToAll?.Invoke();
    }

    /// <param name="cm">A message in the family, from the player or from others.</param>
    public void AddFamilyChat(ChatMsg cm)
    {
        Keep(FamilyMsgDatas, cm);
        FamilyUnread++;
        SaidToFamily?.Invoke();
    }

    public void ReadFamily() => FamilyUnread = 0;

    private static void Keep(List<ChatMsgData> said, ChatMsg cm)
    {
        var entry = Begin(cm.srcUserId, cm);
        entry.msgs.Add(new ChatMsgContent(cm.srcUserId, CHAT_TYPE_NORMAL, ContentOf(cm)));
        if (said.Count >= MAX_WORLD_CHAT_COUNT)
            said.RemoveAt(0);
        said.Add(entry);
    }

    private static ChatMsgData Begin(FriendInfo peer) => new() { otherId = peer.Uid, name = peer.name, level = peer.level, face = peer.face, vip = peer.vip };

    private static ChatMsgData Begin(ulong other, ChatMsg chat) => new()
    {
        otherId = other,
        name = chat.srcName,
        icon = chat.srcIcon,
        level = chat.srcLevel,
        face = chat.srcFace,
        vip = chat.vip,
    };

    private static string ContentOf(ChatMsg chat) =>
        chat.srcIcon.Length > 0 && chat.msg.Contains(FaceText, StringComparison.Ordinal) ? $"{FaceText}#{chat.srcIcon}"
        : chat.msg.Length > MostLetters ? chat.msg[..MostLetters] : chat.msg;
}
