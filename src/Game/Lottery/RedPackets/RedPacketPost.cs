using QXGame;

namespace Shopvane;

/// <summary>Red packets that the player hands out. Those that are paid for are sent, if need be at the next connection.</summary>
public static class RedPacketPost
{
    public const int MostADay = 3;

    private const string Sent = "REDP_NUM", Day = "REDP_DAY", Owed = "REDP_OWED", Waiting = "REDP_WAITING", OwedToFriends = "REDP_OWED_TO";

    /// <summary>The gems in each kind of packet, and its pay point.</summary>
    public static readonly (int Gems, int PayPoint)[] Kinds = [(120, 21), (280, 22), (666, 23)];

    /// <summary>A packet is on its way to a friend: the friend's id, and the gems in it.</summary>
    public static event Action<ulong, string>? SentToFriend;

    public static int LeftToday => MostADay - (OnceADay.IsTaken(Day) ? Prefs.GetInt(Sent) : 0);

    /// <summary>The gems in the first of the player's own packets that wasn't opened yet; null if none waits.</summary>
    public static int? NextGems =>
        Prefs.GetString(Waiting) is [var kind, ..] && kind - '0' is >= 0 and var number && number < Kinds.Length ? Kinds[number].Gems : null;

    /// <summary>Sends a packet that is paid for.</summary>
    /// <param name="receiver">The friend's id; null for everybody.</param>
    public static void Send(int kind, ulong? receiver = null)
    {
        Prefs.SetInt(Sent, MostADay - LeftToday + 1);
        OnceADay.Take(Day);
        if (receiver is null)
            Prefs.SetString(Owed, Prefs.GetString(Owed) + kind);
        else
            Prefs.SetString(OwedToFriends, $"{Prefs.GetString(OwedToFriends)}{receiver}:{Kinds[kind].Gems};");
        WQEngineNotifications.RaiseSound("sndRedPacketSend");
        SendOwed();
    }

    /// <summary>Called when the player has a share of their own packet.</summary>
    internal static void TakeOpened() => Prefs.SetString(Waiting, string.Concat(Prefs.GetString(Waiting).Skip(1)));

    public static void SendOwed()
    {
        var (owed, friends) = (Prefs.GetString(Owed), Prefs.GetString(OwedToFriends));
        if (owed.Length + friends.Length == 0 || !SocketManager.IsOnline())
            return;
        Prefs.SetString(Owed, "");
        Prefs.SetString(Waiting, Prefs.GetString(Waiting) + owed);
        Prefs.SetString(OwedToFriends, "");
        Prefs.Save();
        foreach (var kind in owed.Select(static digit => digit - '0').Where(static kind => kind >= 0 && kind < Kinds.Length))
            FmRequest.Send(
                NetProtocols.C_UI_PACK_SEND, "liiwwbii",
                (long)SocialNet.UserID, WQLevelManager.CurLevel, IconManager.OwnHeadId, GameRegister.getPlayerName(), "",
                (byte)0, RedPacketInfo.RP_PLAYER_NUM, Kinds[kind].Gems);
        foreach (var packet in friends.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (packet.Split(':') is [var to, var gems] && ulong.TryParse(to, out var friend))
                SentToFriend?.Invoke(friend, gems);
    }
}
