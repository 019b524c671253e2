using QXNet;

namespace Shopvane;

/// <summary>One prize of the raffle, and how many tickets are taken.</summary>
public sealed record RoravBaoInfo(int id, string uuid, int num, int maxNum, byte status)
{
    public static RoravBaoInfo Read(DataStream reader) =>
        new(reader.ReadInt32(), reader.ReadString16(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte());
}
