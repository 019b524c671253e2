using QXGame;
using QXNet;

namespace Shopvane;

/// <summary>Word of red packets that other players hand out, and the way to a share.</summary>
public partial class MarketHud
{
    private RedPacketInfo? redPacketInfo;

    /// <summary>Says who has sent one; a press grabs it.</summary>
    public SceneObject redPacketTitle;

    public Label lblRPTitle;

    public static void SGotRedPacket(DataStream reader)
    {
        var packet = RedPacketInfo.ReadNotice(reader);
        Instance.Alive()?.GotRedPacket(packet);
    }

    /// <summary>A newer one takes the place of the last. The strip waits for a quiet moment.</summary>
    public void GotRedPacket(RedPacketInfo rpi)
    {
        redPacketInfo = rpi;
        if (redPacketTitle.Active)
            Show();
        else
            Attention.WhenFree(Show);

        void Show()
        {
            if (this == null || redPacketInfo != rpi)
                return;
            lblRPTitle.Text = GameText.Of("red_packet_from", rpi.name);
            redPacketTitle.Active = true;
        }
    }

    [Callable]
    public void OnRush()
    {
        if (!Press())
            return;
        if (SocketManager.IsOnline())
            FmRequest.Send(NetProtocols.C_UI_PACK_CLICK, "w", redPacketInfo!.id);
        else
            ClickRedPacket(0);
    }

    /// <summary>The server's word whether there is a share left.</summary>
    public void ClickRedPacket(byte result)
    {
        if (result != 1)
        {
            redPacketTitle.Active = false;
            MarketTools.Notice("red_packet_gone");
        }
        else if (redPacketInfo is not null && OpenRedPacket.Instance == null)
            WQUIManager.Instance?.OpenCustomDialog<OpenRedPacket>()?.Setup(redPacketInfo);
    }

    /// <summary>All shares of a packet are taken, or the player has one.</summary>
    public void RPOver(string id)
    {
        if (redPacketInfo?.id != id)
            return;
        redPacketInfo = null;
        redPacketTitle.Active = false;
    }
}
