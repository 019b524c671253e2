using QXNet;

namespace QXFamily;

/// <summary>One of the families that a player can ask to join.</summary>
public sealed record FamilyItem(short ranking, int id, string name, byte level, int memberAmount, int memberAmountLimit, ulong creatorId)
{
    public bool IsFull => memberAmount == memberAmountLimit;

    public static FamilyItem Read(DataStream reader) =>
        new(reader.ReadInt16(), reader.ReadInt32(), reader.ReadString8(), reader.ReadByte(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadUInt64());
}
