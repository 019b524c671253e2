using QXNet;

namespace QXFamily;

public sealed class FamilyMember
{
    /// <summary>Stands for a time in <see cref="timeLastLogin"/> while the member is playing.</summary>
    public const int IsHere = -1;

    public ulong id;
    public int faceIcon;
    public string name = "";
    public int vip, level;
    public FamilyJob job = FamilyJob.NORMAL;

    /// <summary>What the member has contributed this week.</summary>
    public int prosperity;

    /// <summary>Seconds since the member last played.</summary>
    public int timeLastLogin;

    public static FamilyMember Read(DataStream reader) => new()
    {
        id = reader.ReadUInt64(), faceIcon = reader.ReadInt32(), name = reader.ReadString8(), vip = reader.ReadByte(), level = reader.ReadInt16(),
        job = (FamilyJob)reader.ReadByte(), prosperity = reader.ReadInt32(), timeLastLogin = reader.ReadInt32(),
    };
}
