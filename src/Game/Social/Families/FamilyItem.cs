using QXNet;

namespace QXFamily;

/// <summary>A family in the list of all.</summary>
public sealed class FamilyItem
{
    public string name = "";
    public byte level;
    public int id;
    public int memberAmount;
    public int memberAmountLimit;
    public int ranking;
    public ulong creatorId;

    public static FamilyItem Read(DataStream reader) => new()
    {
        ranking = reader.ReadInt16(),
        id = reader.ReadInt32(),
        name = reader.ReadString8(),
        level = reader.ReadByte(),
        memberAmount = reader.ReadInt32(),
        memberAmountLimit = reader.ReadInt32(),
        creatorId = reader.ReadUInt64(),
    };
}
