using System.Globalization;

namespace Shopvane;

/// <summary>
/// What other parts of the game have to say on the town square: who has raised a small animal, who has won in the raffle, and red
/// packets for friends.
/// </summary>
public sealed class SquareNews : Component
{
    /// <summary>How a line about a raised animal begins; the name of its kind follows. It is the same in every language.</summary>
    public const string RaisedAnimal = "123456789我培养出了";

    private const string WonFirst = "恭喜玩家", WonLast = "抢宝中获得奖品";

    public override void Awake()
    {
        TellOfAnimal.Told += Tell;
        RedPacketPost.SentToFriend += SendPacket;
    }

    public override void OnDestroy()
    {
        TellOfAnimal.Told -= Tell;
        RedPacketPost.SentToFriend -= SendPacket;
    }

    /// <summary>The picture of the small animal that a line tells of; null for all other lines.</summary>
    public static string? AnimalIn(string line) => KindIn(line)?.forward[0];

    /// <summary>Whether a line tells of a winner in the raffle. Only the game itself sends such lines: "恭喜玩家", the name, "抢宝中获得奖品", the gems.</summary>
    public static bool IsRaffle(ChatMsgData speaker, string line) =>
        speaker is { otherId: 0, name.Length: 0 } && line.StartsWith(WonFirst, StringComparison.Ordinal) && line.Contains(WonLast, StringComparison.Ordinal);

    public static string DescribeWinner(string name, int gems) => $"{WonFirst}{name}{WonLast}{gems}";

    /// <summary>Translates the game's own lines for the player; all others stay as they are.</summary>
    public static string Read(string line)
    {
        if (line.StartsWith(RaisedAnimal, StringComparison.Ordinal))
            return VLoc.T2("Dialogs", "Chat_RaisedAnimal", "animal", KindIn(line)?.Title ?? line[RaisedAnimal.Length..]) ?? "";
        if (!line.StartsWith(WonFirst, StringComparison.Ordinal) || line.IndexOf(WonLast, StringComparison.Ordinal) is not (> 0 and var end))
            return line;
        var prize = line[(end + WonLast.Length)..];
        var gems = int.TryParse(prize, CultureInfo.InvariantCulture, out var number) ? LocaleFormatter.formatNumber(number) : prize;
        return VLoc.T2("Dialogs", "Chat_RaffleWon", "name", line[WonFirst.Length..end], "gems", gems) ?? "";
    }

    /// <summary>Shows a friend's small animals, without going to the farm around them.</summary>
    public static void VisitLittleFarm(FriendInfo friend)
    {
        ZaziZazu.curFriendInfo = friend;
        Haoyou.Fetch(friend, static () => ZaziZazuManager.Instance?.LoadFriendBlob());
    }

    private static ZaziZazuAnimalsCategory? KindIn(string line) =>
        line.StartsWith(RaisedAnimal, StringComparison.Ordinal) ? ZaziZazuManager.Instance?.GetCategoryByName(line[RaisedAnimal.Length..]) : null;

    private static void SendPacket(ulong friend, string gems) => ChatManager.Instance.SendPacket(friend, gems);

    private static void Tell(ZaziZazuAnimalsCategory kind)
    {
        if (!SocketManager.IsOnline())
        {
            ToasterHelper.ShowInfoToaster(GameText.Of("net_server_failed"));
            return;
        }
        ChatManager.Instance.SendWorld(ChatMsg.FromPlayer(0, RaisedAnimal + kind.name));
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Chat_Told") ?? "");
    }
}
