using QXNet;

namespace Shopvane;

/// <summary>What came of one ticket of the player.</summary>
public sealed record RoravBaoRecord(string uuid, byte status, byte win, int num, int id)
{
    public static RoravBaoRecord Read(DataStream reader) =>
        new(reader.ReadString16(), reader.ReadByte(), reader.ReadByte(), reader.ReadInt32(), reader.ReadInt32());
}
