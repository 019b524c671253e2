using QXNet;

namespace QXFamily;

public sealed class FamilyMember
{
    public ulong id;
    public int faceIcon;
    public string name = "";
    public int vip;
    public int level;
    public FamilyJob job = FamilyJob.NORMAL;

    /// <summary>What the member has done for the family.</summary>
    public int prosperity;

    public int timeLastLogin;

    public static FamilyMember Read(DataStream reader) => new()
    {
        id = reader.ReadUInt64(),
        faceIcon = reader.ReadInt32(),
        name = reader.ReadString8(),
        vip = reader.ReadByte(),
        level = reader.ReadInt16(),
        job = (FamilyJob)reader.ReadByte(),
        prosperity = reader.ReadInt32(),
        timeLastLogin = reader.ReadInt32(),
    };
}
