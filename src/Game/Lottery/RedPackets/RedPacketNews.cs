using QXGame;
using QXNet;

namespace Shopvane;

/// <summary>The red packet that somebody is handing out to everybody right now, and the way to a share of it.</summary>
public static class RedPacketNews
{
    private static readonly PerGame<RedPacketInfo?> Latest = new(static () => null);

    public static event Action? Changed;

    /// <summary>Null if all shares are taken, or the player has one.</summary>
    public static RedPacketInfo? Current => Latest.Value;

    /// <summary>Reads a new packet, which replaces the last one.</summary>
    public static void Take(DataStream reader) => Show(RedPacketInfo.ReadNotice(reader));

    public static void Grab()
    {
        if (Current is { } packet)
            FmRequest.SendWithReconnect(NetProtocols.C_UI_PACK_CLICK, (int)NetProtocols.C_UI_PACK_CLICK, null, null, "w", packet.id);
        else
            ClickRedPacket(0);
    }

    /// <summary>Takes the server's answer to the question whether a share is left.</summary>
    public static void ClickRedPacket(byte result)
    {
        if (result != 1)
        {
            Show(null);
            MarketTools.Notice("red_packet_gone");
        }
        else if (Current is { } packet && OpenRedPacket.Instance == null)
            WQUIManager.Instance?.OpenCustomDialog<OpenRedPacket>()?.Setup(packet);
    }

    public static void RPOver(string id)
    {
        if (Current?.id == id)
            Show(null);
    }

    private static void Show(RedPacketInfo? packet)
    {
        Latest.Value = packet;
        Changed?.Invoke();
    }
}
