using QXNet;

namespace Shopvane;

/// <summary>A bay of a player's car park, and the car that stands there.</summary>
public class Park : SavedRecord
{
    public long parkUid = -1;
    public int id = -1;

    /// <summary>0 while the bay is locked.</summary>
    public int level = -1;

    public bool isUnlock;

    /// <summary>The model of the parked car; below 1, the bay is free.</summary>
    public int carId = -1;

    public int earnings;

    /// <summary>The owner of the parked car. Together with <see cref="buyTime"/>, this identifies the car.</summary>
    public long carUid = -1;

    public string carUserName = "";
    public int carUserHeadIcon = -1;
    public int carLevel = -1;
    public long parkTime = -1;
    public long buyTime = -1;

    public bool IsFree => isUnlock && carId < 1;

    public Car? car => carId == -1 ? null : ParkSystemServerManager.Instance?.lstCars.Find(Holds);

    public ParkConf? parkConf => MarketConfManager.instance!.GetParkConf(id, level);

    public float rate => parkConf!.earnRate;

    /// <summary>The name of the car's owner in the current language, which may have changed since the car came.</summary>
    public string CarOwner => carUid == ParkSystemManager.SelfUid
        ? carUserName
        : MarketConfManager.instance!.GetPlayerConfById((int)carUid)?.NameInPlayersLanguage ?? carUserName;

    public static Park Read(DataStream reader)
    {
        var park = new Park { id = reader.ReadInt32(), level = reader.ReadInt32(), isUnlock = reader.ReadByte() == 1, carId = reader.ReadInt32() };
        if (park.carId == -1)
            return park;
        (park.carUid, park.carUserName, park.carUserHeadIcon) = (reader.ReadInt64(), reader.ReadString16(), reader.ReadInt32());
        // The car's level and times come with the data of the car itself.
        reader.ReadInt32();
        reader.ReadInt64();
        reader.ReadInt64();
        return park;
    }

    public bool Holds(Car one) => one.carUid == carUid && one.buyTime == buyTime;

    /// <summary>What the bay's owner gets after the car has stood there for this many seconds.</summary>
    public int GetParkEarn(int ParkTimes) => (int)MathF.Round(car!.Earned(ParkTimes) * rate);

    /// <summary>Adds the bay's bonus for the car's owner to what the car has earned; 0 without a bay.</summary>
    public static int WithBonus(int earned, ParkConf? bay) => bay == null ? 0 : (int)(earned * (1m + (decimal)bay.earnAdd));

    public void Take(Car one, string ownerName, int ownerIcon)
    {
        carId = one.id;
        carUid = one.carUid;
        carLevel = one.level;
        buyTime = one.buyTime;
        parkTime = one.parkTimeStart;
        (carUserName, carUserHeadIcon) = (ownerName, ownerIcon);
    }

    public void Clear()
    {
        carId = -1;
        carUid = -1;
        carLevel = -1;
        buyTime = -1;
        parkTime = -1;
        (carUserName, carUserHeadIcon) = ("", -1);
    }

    protected override void Exchange(SavedFields fields)
    {
        parkUid = fields.Value("parkUid", parkUid, -1);
        id = fields.Value("id", id, -1);
        level = fields.Value("level", level, -1);
        isUnlock = fields.Value("isUnlock", isUnlock);
        carId = fields.Value("carId", carId, -1);
        earnings = fields.Value("earnings", earnings);
        carUid = fields.Value("carUid", carUid, -1);
        carUserName = fields.Value("carUserName", carUserName);
        carUserHeadIcon = fields.Value("carUserHeadIcon", carUserHeadIcon, -1);
        carLevel = fields.Value("carLevel", carLevel, -1);
        parkTime = fields.Value("parkTime", parkTime, -1);
        buyTime = fields.Value("buyTime", buyTime, -1);
    }
}
