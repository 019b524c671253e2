using QXGame;
using QXNet;

namespace QXFamily;

/// <summary>The red packet that goes round in the family, and who has had a share of it.</summary>
public sealed record FamilyRedPack(ulong kelbId, string name, int maxNum, int maxGold, List<RedPacketInfo> redRoles)
{
    public const int None = 0, OfMara = 1, OfMember = 2;

    /// <summary>How many gems it costs to give a packet to the family.</summary>
    public const int Price = 120;

    private static FamilyRedPack? current;

    /// <summary>Whether the player has asked for a share and not got it yet: the answer may be late.</summary>
    private static readonly PerRun<bool> isShareAwaited = new(static () => false);

    /// <summary>Raised when the player has got a share.</summary>
    public static event Action? ShareTaken;

    /// <summary>Raised when the player has paid for a packet.</summary>
    public static event Action? Paid;

    /// <summary>Who gives the packet that can be shared now: <see cref="None"/>, <see cref="OfMara"/> or <see cref="OfMember"/>.</summary>
    public static int Kind { get; set; }

    private int Own => redRoles.Find(static share => share.uid == (long)SocialNet.UserID)?.diamond ?? 0;

    public static void Read(DataStream reader)
    {
        reader.ReadByte();
        var giver = reader.ReadUInt64();
        var name = reader.ReadString8();
        reader.ReadInt32();
        var (places, gems) = (reader.ReadByte(), reader.ReadInt32());
        var shares = new List<RedPacketInfo>();
        for (int count = reader.ReadByte(); count > 0; count--)
            shares.Add(new RedPacketInfo
            {
                uid = (long)reader.ReadUInt64(),
                name = reader.ReadString8(),
                face = reader.ReadInt32(),
                diamond = reader.ReadByte(),
            });
        current = new FamilyRedPack(giver, name, places, gems, shares);
        FamilyNetTip.Finish(NetProtocols.UI_TYPE_VIEW_RED_ROLES);
    }

    /// <summary>Takes the player's share, if there is one left, and shows what everybody got.</summary>
    public static void Grab() => View(static packet =>
    {
        if (packet.Own > 0)
            packet.TakeShare();
        else if (packet.redRoles.Count >= packet.maxNum)
            MarketTools.Notice("packet_gone");
        else
        {
            isShareAwaited.Value = true;
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_RED_DRAW, static _ => View(static drawn => drawn.TakeShare()));
        }
    });

    /// <summary>Pays for a packet and gives it to the family. The player has agreed to that already.</summary>
    public static void Send()
    {
        if (!SocketManager.IsOnline())
            MarketTools.Notice("packet_offline");
        else if (InventoryHelper.Pay(InventoryHelper.HardCurrency, Price, "SendFamilyRedPacket", "FamilyRedPack"))
        {
            Paid?.Invoke();
            FmRequest.Send(NetProtocols.C_UI_ALLY_SEND_PACKET);
            if (Kind != None)
                MarketTools.Notice("red_packet_waits");
        }
    }

    private static void View(Action<FamilyRedPack> then) => FamilyHelper.Send(NetProtocols.C_UI_ALLY_RED_VIEW, _ =>
    {
        if (current is not null)
            then(current);
    }, null, "i", Kind);

    private void TakeShare()
    {
        if (Own > 0 && isShareAwaited.Value)
        {
            isShareAwaited.Value = false;
            RedPacketList.Grant(Own, Vector3.Zero);
            ShareTaken?.Invoke();
        }
        Show();
    }

    private void Show() => WQUIManager.Instance?.OpenCustomDialog<RedPacketList>()?.Setup(
        GameText.Of("red_packet_of", name), Own, maxGold, maxNum, redRoles, FamilyChatScript.OnClickSendFamilyRedPack);
}
