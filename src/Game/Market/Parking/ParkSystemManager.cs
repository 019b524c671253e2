using QXFamily;
using QXNet;

namespace Shopvane;

/// <summary>What the screens of the car park need to know: which bays and cars there are, where the bays lie, and what the player may do next.</summary>
public class ParkSystemManager : Singleton<ParkSystemManager>
{
    /// <summary>The owner of the market that is being visited.</summary>
    public ulong FriendUid;

    public static long SelfUid => (long)SocialNet.UserID;

    public List<Park> SelfParks { get; } = [];

    public List<Park> FriendParks { get; } = [];

    public List<Car> SelfCars { get; } = [];

    /// <summary>How many cars the player may have, as the game server said last.</summary>
    public int CarCountLimit { get; private set; } = 100;

    /// <summary>Whether the bay before this one is open, so that this one can be opened next. The first three are open from the start.</summary>
    public bool PrevParkUnlock(int parkId) => parkId < 4 || GetParkById(parkId - 1, isSelf: true) is { isUnlock: true };

    public Park? GetParkById(int id, bool isSelf) => (isSelf ? SelfParks : FriendParks).Find(park => park.id == id);

    public static Vector3 GetParkPosition(int id, MarketLevel marketLevel) =>
        (IsSmall(marketLevel) ? GlobalConfigSingleton.config.ParksPosSmall : GlobalConfigSingleton.config.ParksPosLarge)[id - 1];

    public static Vector3 GetParkTipsPosition(MarketLevel marketLevel) =>
        IsSmall(marketLevel) ? GlobalConfigSingleton.config.ParksTipsPosSmall : GlobalConfigSingleton.config.ParksTipsPosLarge;

    /// <summary>Whether the player's garage has room for one more car.</summary>
    public static bool CarStorageIdle(long uid) =>
        ParkSystemServerManager.Instance!.GetCarsByUid(uid).Count < ParkSystemServerManager.Instance.GetCarCountLimit(uid);

    public static bool AbleAddCarCountLimit(long uid) => ParkSystemServerManager.Instance!.GetCarCountLimit(uid) < MarketConst.CarportCapacityMax;

    /// <summary>Handles the server's answer to a request. False if the request wasn't about cars.</summary>
    public static bool HandleModule(uint msgCode, byte mResult)
    {
        if (msgCode is < NetProtocols.C_UI_ADD_CAR_COUNT_LIMIT or > NetProtocols.C_UI_UNLOCK_PARK_LOT)
            return false;
        if (mResult == 0)
            FamilyNetTip.Report((int)msgCode, isDone: true);
        return true;
    }

    /// <summary>Reads data about cars and bays. False for any other data, which is left unread.</summary>
    public bool HandleModule(ushort dataModCode, DataStream reader)
    {
        switch (dataModCode)
        {
            case NetProtocols.UI_TYPE_VIEW_PARK_LOTS:
                ReadParks(reader);
                return true;
            case NetProtocols.UI_TYPE_VIEW_PARK_CARS:
                CarCountLimit = reader.ReadByte();
                SelfCars.Clear();
                for (int count = reader.ReadByte(); count > 0; count--)
                    SelfCars.Add(Car.Read(reader));
                MarketNotifications.RaiseCarDataChange();
                return true;
            case NetProtocols.UI_TYPE_CAR_COUNT_LIMIT:
                CarCountLimit = reader.ReadByte();
                return true;
            default:
                return false;
        }
    }

    private static bool IsSmall(MarketLevel level) => level <= MarketLevel.Market_LV_4;

    /// <summary>Reads the player's or the visited car park, and ignores all others. A single bay updates a known one; several replace the list.</summary>
    private void ReadParks(DataStream reader)
    {
        var uid = reader.ReadUInt64();
        var told = new Park[reader.ReadByte()];
        for (var i = 0; i < told.Length; i++)
            told[i] = Park.Read(reader);
        if (uid != (ulong)SelfUid && uid != FriendUid)
            return;
        var parks = uid == (ulong)SelfUid ? SelfParks : FriendParks;
        if (told is not [var news])
        {
            parks.Clear();
            parks.AddRange(told);
            return;
        }
        if (parks.Count == 0)
            return;
        for (var i = 0; i < parks.Count; i++)
            if (parks[i].id == news.id)
                parks[i] = news;
        MarketNotifications.RaiseParkDataChange(uid);
    }
}
