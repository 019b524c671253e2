using QXNet;

namespace Shopvane;

/// <summary>A red packet that a player hands out, or the share that somebody took of one.</summary>
public sealed class RedPacketInfo
{
    /// <summary>The number of shares that the server makes of a packet.</summary>
    public const int RP_PLAYER_NUM = 10;

    public string id = "";
    public byte type;
    public long uid;
    public int level, face;
    public string icon = "", name = "";

    public int diamond;

    /// <summary>Whether this is the largest share of a packet that is used up.</summary>
    public bool luckyest;

    /// <summary>Reads what the server tells all players about a new packet.</summary>
    public static RedPacketInfo ReadNotice(DataStream reader)
    {
        var (id, type) = (reader.ReadString16(), reader.ReadByte());
        var packet = ReadPlayer(reader);
        (packet.id, packet.type) = (id, type);
        return packet;
    }

    public static RedPacketInfo ReadShare(DataStream reader)
    {
        var share = ReadPlayer(reader);
        share.diamond = reader.ReadInt32();
        return share;
    }

    private static RedPacketInfo ReadPlayer(DataStream reader) => new()
    {
        uid = reader.ReadInt64(), level = reader.ReadInt32(), face = reader.ReadInt32(), icon = reader.ReadString16(), name = reader.ReadString16(),
    };
}
