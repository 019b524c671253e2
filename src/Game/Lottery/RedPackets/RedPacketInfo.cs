using QXNet;

namespace Shopvane;

/// <summary>Gems that a player gives away in the chat, one share to each who is quick.</summary>
public sealed class RedPacketInfo
{
    /// <summary>With all texts empty.</summary>
    public const int LeastBytes = 23;

    public string id = "";
    public byte type;
    public long uid;
    public int level, face;
    public string icon = "";
    public string name = "";

    public static RedPacketInfo Read(DataStream reader) => new()
    {
        id = reader.ReadString16(),
        type = reader.ReadByte(),
        uid = reader.ReadInt64(),
        level = reader.ReadInt32(),
        face = reader.ReadInt32(),
        icon = reader.ReadString16(),
        name = reader.ReadString16(),
    };
}
