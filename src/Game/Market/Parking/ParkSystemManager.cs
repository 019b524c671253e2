using QXFamily;
using QXNet;

namespace Shopvane;

/// <summary>Cars and parking lots, as the game server tells of them. They are not open yet: <see cref="MarketConst.ParkOpen"/> is off.</summary>
public class ParkSystemManager : Singleton<ParkSystemManager>
{
    /// <summary>Whose market is being visited.</summary>
    public ulong FriendUid;

    public List<Park> SelfParks { get; } = [];

    public List<Park> FriendParks { get; } = [];

    public List<Car> SelfCars { get; } = [];

    public int CarCountLimit { get; private set; } = 100;

    private static ulong SelfUid => GameCenter.Instance?.kelbId ?? 0;

    /// <summary>True for the answers to requests about cars.</summary>
    public bool HandleModule(uint msgCode, byte mResult)
    {
        if (msgCode is < NetProtocols.C_UI_ADD_CAR_COUNT_LIMIT or > NetProtocols.C_UI_UNLOCK_PARK_LOT)
            return false;
        if (mResult == 0)
            FamilyNetTip.Report((int)msgCode, isDone: true);
        return true;
    }

    /// <summary>True, and read to its end, for data about cars.</summary>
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

    /// <summary>One bay alone is news of a known one; more are the whole car park.</summary>
    private void ReadParks(DataStream reader)
    {
        var isSelf = reader.ReadUInt64() == SelfUid;
        var parks = isSelf ? SelfParks : FriendParks;
        int count = reader.ReadByte();
        if (count != 1)
        {
            parks.Clear();
            for (; count > 0; count--)
                parks.Add(Park.Read(reader));
            return;
        }
        var news = Park.Read(reader);
        if (parks.Count == 0)
            return;
        for (var i = 0; i < parks.Count; i++)
            if (parks[i].id == news.id)
                parks[i] = news;
        MarketNotifications.RaiseParkDataChange(isSelf ? SelfUid : FriendUid);
    }
}
