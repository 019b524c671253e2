using QXNet;

namespace QXFamily;

public sealed class FamilyMember
{
    /// <summary>In place of a time, for who is playing.</summary>
    public const int IsHere = -1;

    public ulong id;
    public int faceIcon;
    public string name = "";
    public int vip, level;
    public FamilyJob job = FamilyJob.NORMAL;

    /// <summary>The own share of the week.</summary>
    public int prosperity;

    /// <summary>Seconds since the last visit.</summary>
    public int timeLastLogin;

    public static FamilyMember Read(DataStream reader) => new()
    {
        id = reader.ReadUInt64(), faceIcon = reader.ReadInt32(), name = reader.ReadString8(), vip = reader.ReadByte(), level = reader.ReadInt16(),
        job = (FamilyJob)reader.ReadByte(), prosperity = reader.ReadInt32(), timeLastLogin = reader.ReadInt32(),
    };
}
