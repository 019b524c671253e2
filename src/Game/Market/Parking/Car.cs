using QXNet;

namespace Shopvane;

/// <summary>A player's car, and where it stands.</summary>
public class Car
{
    public int id;
    public int level;
    public long carUid;
    public bool isUse;

    /// <summary>Whose car park it stands in.</summary>
    public long parkUid;

    public long parkTimeStart;
    public long buyTime;
    public int parkId = -1;
    public int parkLevel = -1;

    public static Car Read(DataStream reader) => new()
    {
        id = reader.ReadInt32(),
        level = reader.ReadInt32(),
        carUid = reader.ReadInt64(),
        isUse = reader.ReadByte() == 1,
        parkUid = reader.ReadInt64(),
        parkTimeStart = reader.ReadInt64(),
        buyTime = reader.ReadInt64(),
        parkId = reader.ReadInt32(),
        parkLevel = reader.ReadInt32(),
    };
}
