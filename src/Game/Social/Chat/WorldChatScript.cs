using QXNet;

namespace Shopvane;

/// <summary>The world chat on the screen. It is not open yet: what the server tells it is read to its end and let go, as while it is closed.</summary>
public static class WorldChatScript
{
    public static RedPacketInfo SGotRedPacket(DataStream reader) => RedPacketInfo.Read(reader);

    /// <summary>Whether the player may open the packet that was tapped.</summary>
    public static void SClickRedPacket(byte result) { }

    /// <summary>Who got how much of a packet.</summary>
    public static void SList(DataStream reader)
    {
        reader.ReadInt32();
        reader.ReadInt32();
        reader.ReadInt32();
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            reader.ReadInt64();
            reader.ReadInt32();
            reader.ReadInt32();
            reader.ReadString16();
            reader.ReadString16();
            reader.ReadInt32();
        }
    }

    public static void SRPOver(string id) { }

    /// <summary>The player's own packet waits behind others.</summary>
    public static void SRPSize(int size)
    {
        if (size >= 2)
            WQGenericDialog.Open("", GameText.Of("red_packet_waits"), GameText.Of("button_ok"), null);
    }

    public static void SEnterShow(string playerName, string showName) { }
}
