using QXNet;

namespace QXFamily;

/// <summary>A gift to the whole family, and who has taken of it.</summary>
public sealed class FamilyRedPack
{
    public byte type;
    public ulong kelbId;
    public string name = "";
    public int headIcon;
    public int maxNum;
    public int maxGold;
    public int curLingqu;
    public List<FamilyRedRole> redRoles = [];

    public static FamilyRedPack Read(DataStream reader)
    {
        var pack = new FamilyRedPack
        {
            type = reader.ReadByte(),
            kelbId = reader.ReadUInt64(),
            name = reader.ReadString8(),
            headIcon = reader.ReadInt32(),
            maxNum = reader.ReadByte(),
            maxGold = reader.ReadInt32(),
            curLingqu = reader.ReadByte(),
        };
        for (var i = 0; i < pack.curLingqu; i++)
            pack.redRoles.Add(new FamilyRedRole(reader.ReadUInt64(), reader.ReadString8(), reader.ReadInt32(), reader.ReadByte()));
        return pack;
    }
}
