namespace Shopvane;

/// <summary>A conversation with one other player; in the world chat, one message of a player.</summary>
public sealed class ChatMsgData
{
    public ulong otherId;
    public string name = "";
    public string icon = "";
    public int level, face, vip;
    public int unreadNum;

    /// <summary>The messages, the oldest first.</summary>
    public readonly List<ChatMsgContent> msgs = [];

    /// <summary>The other player: a friend, or somebody who is only known from this conversation.</summary>
    public FriendInfo Other => Haoyou.friendInfoDic.GetValueOrDefault($"{otherId}")
        ?? new FriendInfo($"{otherId}", name, face, level, canSteal: false) { vip = vip };
}
