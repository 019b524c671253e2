using QXNet;

namespace Shopvane;

/// <summary>A player's car, and where it stands.</summary>
public class Car : SavedRecord
{
    public int id = -1;
    public int level = -1;
    public long carUid = -1;

    /// <summary>Whether the car stands in a bay.</summary>
    public bool isUse;

    /// <summary>The owner of the car park that the car stands in.</summary>
    public long parkUid = -1;

    public long parkTimeStart = -1;

    /// <summary>Together with <see cref="carUid"/>, this identifies the car.</summary>
    public long buyTime = -1;

    public int parkId = -1;
    public int parkLevel = -1;

    /// <summary>When a neighbour who owns the car will fetch it.</summary>
    public long parkTimeEnd = -1;

    /// <summary>When a neighbour who owns the bay will send the car away.</summary>
    public long parkTimeLeave = -1;

    public CarConf Conf => MarketConfManager.instance!.GetCarConf(id, level)!;

    /// <summary>The picture of the car. Every neighbour has the small one, so theirs come in different colours.</summary>
    public string Picture => carUid != ParkSystemManager.SelfUid && Conf.dyed is { Length: > 0 } colours ? colours[carUid % colours.Length] : Conf.image!;

    /// <summary>What the car earns a minute. It doesn't grow with the player, as the price of a car doesn't either.</summary>
    public int preEarn => Conf.earn.amount;

    /// <summary>The longest stay that still earns something, in seconds.</summary>
    public int parkTimeMax => Conf.maxParkTime;

    /// <summary>How many seconds the car has stood in its bay, up to the longest stay.</summary>
    public int ParkTimes => (int)Math.Clamp(WQTime.CurrentUnix() - parkTimeStart, 0, parkTimeMax);

    /// <summary>Whether the car has earned all it can.</summary>
    public bool IsDone => ParkTimes >= parkTimeMax;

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

    /// <summary>What the car's owner gets after a stay of this many seconds.</summary>
    public int GetCarEarn(int ParkTimes) => Math.Max(0, Earned(ParkTimes));

    public void Leave()
    {
        isUse = false;
        parkUid = -1;
        parkTimeStart = -1;
        parkTimeEnd = -1;
        parkTimeLeave = -1;
        parkId = -1;
        parkLevel = -1;
    }

    /// <summary>What the car earns in this many seconds. Only whole minutes count.</summary>
    internal int Earned(int seconds) => Math.Min(seconds, parkTimeMax) / 60 * preEarn;

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id, -1);
        level = fields.Value("level", level, -1);
        carUid = fields.Value("carUid", carUid, -1);
        isUse = fields.Value("isUse", isUse);
        parkUid = fields.Value("parkUid", parkUid, -1);
        parkTimeStart = fields.Value("parkTimeStart", parkTimeStart, -1);
        buyTime = fields.Value("buyTime", buyTime, -1);
        parkId = fields.Value("parkId", parkId, -1);
        parkLevel = fields.Value("parkLevel", parkLevel, -1);
        parkTimeEnd = fields.Value("parkTimeEnd", parkTimeEnd, -1);
        parkTimeLeave = fields.Value("parkTimeLeave", parkTimeLeave, -1);
    }
}
