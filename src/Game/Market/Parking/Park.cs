using QXNet;

namespace Shopvane;

/// <summary>A bay of a player's car park, and the car that stands there.</summary>
public class Park
{
    public int id;
    public int level;
    public bool isUnlock;

    /// <summary>The model; below 1 the bay is free.</summary>
    public int carId = -1;

    public long carUid = -1;
    public string carUserName = "";
    public int carUserHeadIcon = -1;

    public static Park Read(DataStream reader)
    {
        var park = new Park { id = reader.ReadInt32(), level = reader.ReadInt32(), isUnlock = reader.ReadByte() == 1, carId = reader.ReadInt32() };
        if (park.carId == -1)
            return park;
        (park.carUid, park.carUserName, park.carUserHeadIcon) = (reader.ReadInt64(), reader.ReadString16(), reader.ReadInt32());
        // The car's level and times are told with the car itself.
        reader.ReadInt32();
        reader.ReadInt64();
        reader.ReadInt64();
        return park;
    }
}
