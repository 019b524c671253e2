namespace Shopvane;

/// <summary>What was said to the player in this run: with other players, and to everybody. The screens of the chat are not open yet.</summary>
public sealed class ChatManager : Singleton<ChatManager>
{
    public const int MAX_WORLD_CHAT_COUNT = 50;
    public const int CHAT_TYPE_NORMAL = 0;
    public const int CHAT_TYPE_RED_PACKET = 1;

    private const string FaceText = "[表情]";

    /// <summary>By the other player.</summary>
    public Dictionary<ulong, ChatMsgData> ChatMsgDatas { get; } = [];

    /// <summary>The latest to everybody, the oldest first.</summary>
    public List<ChatMsgData> WorldMsgDatas { get; } = [];

    public int UnReadNum => ChatMsgDatas.Values.Sum(static conversation => conversation.unreadNum);

    /// <summary>Adds what the player said or was told alone.</summary>
    public void AddChat(ChatMsg chat)
    {
        var isOwn = chat.srcUserId == SocialNet.UserID;
        if (!isOwn && chat.dstUserId != SocialNet.UserID)
            return;
        var other = isOwn ? chat.dstUserId : chat.srcUserId;
        if (!ChatMsgDatas.TryGetValue(other, out var conversation))
            ChatMsgDatas[other] = conversation = Begin(other, chat);
        (conversation.face, conversation.vip) = (chat.srcFace, chat.vip);
        conversation.msgs.Add(new ChatMsgContent(chat.srcUserId, chat.type == 1 ? CHAT_TYPE_RED_PACKET : CHAT_TYPE_NORMAL, ContentOf(chat)));
        if (isOwn)
            return;
        conversation.unreadNum++;
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <param name="cm">Said to everybody.</param>
    /// <param name="local">The player said it just now. The server's echo of that is passed over.</param>
    public void AddWorldChat(ChatMsg cm, bool local)
    {
        if (!local && cm.srcUserId == SocialNet.UserID)
            return;
        var entry = Begin(cm.srcUserId, cm);
        entry.msgs.Add(new ChatMsgContent(cm.srcUserId, CHAT_TYPE_NORMAL, ContentOf(cm)));
        if (WorldMsgDatas.Count >= MAX_WORLD_CHAT_COUNT)
            WorldMsgDatas.RemoveAt(0);
        WorldMsgDatas.Add(entry);
    }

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
        chat.srcIcon.Length > 0 && chat.msg.Contains(FaceText, StringComparison.Ordinal) ? $"{FaceText}#{chat.srcIcon}" : chat.msg;
}
