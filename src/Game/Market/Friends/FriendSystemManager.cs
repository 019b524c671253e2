using QXFamily;
using QXNet;

namespace Shopvane;

/// <summary>The lists of market friends. Either the game server or FriendSystemServerManager fills them.</summary>
public static class FriendSystemManager
{
    private static readonly PerRun<List<MarketFriend>> Friends = new(static () => []), Invitations = new(static () => []), Found = new(static () => []);

    private static readonly PerRun<int> Limit = new(static () => 40);

    /// <summary>The packed saved state of the player who is being visited.</summary>
    public static byte[]? visitHomeBytes;

    public static event Action? OnInviteDatasUpdate;

    /// <summary>Raised when somebody has become a friend or has stopped being one.</summary>
    public static event Action? FriendsChanged;

    public static List<MarketFriend> FriendList => Friends.Value;

    /// <summary>People who would like to be a friend, each with a message.</summary>
    public static List<MarketFriend> InviteRequestList => Invitations.Value;

    /// <summary>People whom the server has recommended or found.</summary>
    public static List<MarketFriend> SearchTempList => Found.Value;

    /// <summary>How many friends a player may have. It is only shown, not enforced.</summary>
    public static int frienCountLimit
    {
        get => Limit.Value;
        set => Limit.Value = value;
    }

    internal static void RaiseFriendsChanged() => FriendsChanged?.Invoke();

    internal static void RaiseInviteDatasUpdate() => OnInviteDatasUpdate?.Invoke();

    public static bool isFriend(ulong uid) => FriendList.Exists(friend => friend.uid == uid);

    /// <summary>Asks the server for the invitations.</summary>
    public static void UpdateInviteDatas() => FmRequest.Send(NetProtocols.C_UI_FRIEND_INVITE);

    /// <summary>Handles the server's answer to a request. False if the request wasn't about friends.</summary>
    public static bool HandleModule(uint msgCode, byte result)
    {
        if (msgCode is < NetProtocols.C_UI_VIEW_ALLFRIEND or > NetProtocols.C_UI_FRIEND_VISIT)
            return false;
        // The invitations are asked for after every connection, and nobody waits for them.
        if (msgCode == NetProtocols.C_UI_FRIEND_INVITE)
            return true;
        if (result == 0)
            FamilyNetTip.Report((int)msgCode, isDone: true);
        else if (FamilyNetTip.instance != null)
            FamilyNetTip.TellFailure();
        return true;
    }

    /// <summary>Reads data about friends. False for any other data, which is left unread.</summary>
    public static bool HandleModule(ushort dataModCode, DataStream reader)
    {
        switch (dataModCode)
        {
            case NetProtocols.UI_TYPE_VIEW_FRIENDS:
                frienCountLimit = reader.ReadByte();
                Fill(FriendList, reader, hasMessages: false);
                return true;
            case NetProtocols.UI_TYPE_SEARCH_FRIENDS:
                Fill(SearchTempList, reader, hasMessages: false);
                return true;
            case NetProtocols.UI_TYPE_INVITE_FRIENDS:
                Fill(InviteRequestList, reader, hasMessages: true);
                RaiseInviteDatasUpdate();
                return true;
            case NetProtocols.UI_TYPE_VISIT_FRIENDS:
                visitHomeBytes = reader.ReadRaw(reader.ReadInt32());
                return true;
            default:
                return false;
        }
    }

    private static void Fill(List<MarketFriend> list, DataStream reader, bool hasMessages)
    {
        list.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
        {
            var (uid, gender, name) = (reader.ReadUInt64(), reader.ReadByte(), reader.ReadString16());
            var (headIcon, level, isNpc) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte() == 1);
            list.Add(new MarketFriend(isNpc, uid, gender, name, headIcon, level, hasMessages ? reader.ReadString16() : "", MarketFriendRelation.Stranger));
        }
        list.Sort();
    }
}
