using QXNet;

namespace Shopvane;

/// <summary>Who got how much of a red packet.</summary>
public class RedPacketList : Component
{
    public Label lblTitle, diamondNum, tipDesc;

    /// <summary>The parent of the rows. Its first child is their template.</summary>
    public Grid grid;

    private Action? answer;

    /// <summary>Raised when the player has got a share of a packet for everybody.</summary>
    public static event Action<RedPacketInfo>? ShareTaken;

    /// <summary>Reads the server's list of shares. If the player has just opened the packet, the player's share flies to the purse.</summary>
    public static void SList(DataStream reader)
    {
        var (total, places, own) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        var shares = new List<RedPacketInfo>();
        for (var count = reader.ReadInt32(); count > 0; count--)
            shares.Add(RedPacketInfo.ReadShare(reader));
        if (shares.Count == 0)
            return;
        if (shares.Count >= places)
            shares.MaxBy(static share => share.diamond)!.luckyest = true;
        var packet = OpenRedPacket.Instance.Alive();
        if (OpenRedPacket.TakeShare() is { } opened)
        {
            Grant(own, packet?.Owner.Position ?? Vector3.Zero);
            if (opened.uid == (long)SocialNet.UserID)
                RedPacketPost.TakeOpened();
            ShareTaken?.Invoke(opened);
        }
        else if (packet is { IsOpened: true })
            // The same list has come once more.
            return;
        var title = packet?.lblTitle.Text ?? "";
        packet?.Close();
        WQUIManager.Instance?.OpenCustomDialog<RedPacketList>()?.Setup(title, own, total, places, shares);
    }

    /// <param name="send">Hands out another packet to the same people. Null if that is the whole valley.</param>
    public void Setup(string title, int myDiamond, int allDiamond, int playerNum, List<RedPacketInfo> rpis, Action? send = null)
    {
        answer = send;
        lblTitle.Text = title;
        diamondNum.Text = $"{myDiamond}";
        tipDesc.Text = GameText.Of("red_packet_shares", rpis.Count, playerNum, rpis.Sum(static share => share.diamond), allDiamond);
        grid.Fill<RedPacketListItem, RedPacketInfo>(rpis, static (row, share) => row.Setup(share));
    }

    /// <summary>Lets the player hand out a packet in return.</summary>
    [Callable]
    public void OnSend()
    {
        WQUIManager.CloseDialog(Owner);
        if (answer is not null)
            answer();
        else
            WQUIManager.Instance?.OpenDialogByName("SendRedPacket");
    }

    internal static void Grant(int gems, Vector3 from)
    {
        WQUIManager.Instance!.CreateMyDoober("key", gems, from, 0f, grantImmediate: true, 1, 0, OnTheFarm.IsFar).Get<MyDoober>()!.pauseTime = 1f;
        GameCenter.SendConsumeTypeLog(119, gems, 0, 55, -9999);
    }
}
