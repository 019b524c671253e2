namespace Shopvane;

/// <summary>Keeps the bays and cars of the player and of all neighbours, and carries out what they do. Payments are up to the callers.</summary>
public class ParkSystemServerManager : SavedComponent
{
    private readonly List<CarCountLimit> carCountLimits = [];
    private readonly List<Carport> carports = [];

    public int CarCountLimit_Default = 5;
    public int ParkCount_Each = 9;
    public int ParkUnlockNums_Default = 3;

    /// <summary>How many seconds after its longest stay a car is fetched by a neighbour who owns it, or sent away by one who owns the bay.</summary>
    public int ParkAutoEndTime = 6;
    public int ParkAutoLeaveTime = 6;

    /// <summary>All cars, in the order in which they were bought.</summary>
    [Runtime] public List<Car> lstCars = [];

    [Runtime] public List<Park> lstParks = [];

    public static ParkSystemServerManager? Instance { get; private set; }

    private static long Self => ParkSystemManager.SelfUid;

    public override void Attached() => Instance = this;

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += InitData;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= InitData;

    /// <summary>How many cars somebody may have.</summary>
    public int GetCarCountLimit(long uid) => carCountLimits.Find(limit => limit.uid == uid)?.count ?? 0;

    public List<Car> GetCarsByUid(long uid) => lstCars.FindAll(car => car.carUid == uid);

    public List<Car> GetCarsIdleByUid(long uid) => lstCars.FindAll(car => car.carUid == uid && !car.isUse);

    public List<Car> GetCarsParking() => lstCars.FindAll(static car => car.isUse);

    public List<Park> GetParksByUid(long uid) => lstParks.FindAll(park => park.parkUid == uid);

    public List<Park> GetParksIdleByUid(long uid) => lstParks.FindAll(park => park.parkUid == uid && park.IsFree);

    public List<Park> GetParksParking() => lstParks.FindAll(static park => park.carId > 0);

    public Park? GetParkByCar(Car car) => lstParks.Find(park => park.Holds(car));

    /// <summary>Whether somebody has a car in this car park. Only one at a time may stand in somebody else's.</summary>
    public bool AlreadyPark(long carUid, long parkUid) => lstParks.Exists(park => park.parkUid == parkUid && park.carId > 0 && park.carUid == carUid);

    /// <summary>Gives somebody who is new here a garage, a small car in it, and a car park.</summary>
    public void Settle(long uid)
    {
        if (!carCountLimits.Exists(limit => limit.uid == uid))
            carCountLimits.Add(new CarCountLimit { uid = uid, count = CarCountLimit_Default });
        if (!lstParks.Exists(park => park.parkUid == uid))
            for (var id = 1; id <= ParkCount_Each; id++)
            {
                var isOpen = id <= ParkUnlockNums_Default;
                lstParks.Add(new Park { parkUid = uid, id = id, level = isOpen ? 1 : 0, isUnlock = isOpen });
            }
        if (carports.Find(carport => carport.uid == uid) is not { } carport)
            carports.Add(carport = new Carport { uid = uid });
        if (carport.inited)
            return;
        BuyCar(uid, 1);
        carport.inited = true;
    }

    public void UpdatePlayerCars() => Replace(ParkSystemManager.Instance.SelfCars, GetCarsByUid(Self));

    /// <summary>Updates the bays that the screens show for a market.</summary>
    public void UpdateParklots(long uid) =>
        Replace(uid == Self ? ParkSystemManager.Instance.SelfParks : ParkSystemManager.Instance.FriendParks, GetParksByUid(uid));

    public void AddCarCountLimit(long uid)
    {
        carCountLimits.Find(limit => limit.uid == uid)!.count++;
        WQGameManager.RequestSaveUserBlob();
    }

    public Car BuyCar(long uid, int carId)
    {
        var car = new Car { id = carId, level = 1, carUid = uid, buyTime = WQTime.CurrentUnix() };
        while (lstCars.Exists(other => other.carUid == uid && other.buyTime == car.buyTime))
            car.buyTime++;
        lstCars.Add(car);
        CarsChanged(uid);
        return car;
    }

    /// <summary>Removes a car that is sold; if it is parked, it leaves its bay first. False when it was gone already.</summary>
    public bool SellCar(Car car)
    {
        if (!lstCars.Remove(car))
            return false;
        if (GetParkByCar(car) is { } park)
            EndPark(car, park);
        CarsChanged(car.carUid);
        return true;
    }

    public static void UnlockParklot(Park park)
    {
        (park.level, park.isUnlock) = (1, true);
        BayChanged(park);
    }

    public static void UpGradeParklot(Park park)
    {
        park.level++;
        BayChanged(park);
    }

    /// <summary>Parks a car. False, with a notice to the player, when the bay is taken or the car's owner already has a car there.</summary>
    /// <param name="parkTime">When the car's stay began.</param>
    public bool DoPark(Car car, Park park, long parkTime)
    {
        if (car.isUse || !park.IsFree || AlreadyPark(car.carUid, park.parkUid))
        {
            if (car.carUid == Self)
                MarketTools.Notice("S_Parked");
            return false;
        }
        car.isUse = true;
        car.parkUid = park.parkUid;
        car.parkTimeStart = parkTime;
        car.parkId = park.id;
        car.parkLevel = park.level;
        car.parkTimeEnd = parkTime + car.parkTimeMax + ParkAutoEndTime;
        car.parkTimeLeave = parkTime + car.parkTimeMax + ParkAutoLeaveTime;
        if (car.carUid == Self)
            park.Take(car, GameRegister.getPlayerName(), IconManager.OwnHeadId);
        else if (MarketConfManager.instance!.GetPlayerConfById((int)car.carUid) is { } owner)
            park.Take(car, owner.NameInPlayersLanguage, owner.headIcon);
        BayChanged(park);
        return true;
    }

    /// <summary>Ends a car's stay, either because its owner fetches it or because the bay's owner sends it away. False when it has left already.</summary>
    public static bool EndPark(Car car, Park park)
    {
        if (!car.isUse || !park.Holds(car))
            return false;
        car.Leave();
        park.Clear();
        BayChanged(park);
        return true;
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        // Neighbours once had numbers below this. Their cars and bays must not be taken for the player's further down.
        const int FirstNumber = 1000;
        lstCars.RemoveAll(static car => car.carUid is > 0 and < FirstNumber);
        lstParks.RemoveAll(static park => park.parkUid is > 0 and < FirstNumber);
        carCountLimits.RemoveAll(static limit => limit.uid is > 0 and < FirstNumber);
        carports.RemoveAll(static carport => carport.uid is > 0 and < FirstNumber);
        lstCars.RemoveAll(static car => MarketConfManager.instance!.GetCarConf(car.id, car.level) == null);
        foreach (var car in lstCars)
            (car.carUid, car.parkUid) = (Known(car.carUid), Known(car.parkUid));
        foreach (var park in lstParks)
            (park.parkUid, park.carUid) = (Known(park.parkUid), Known(park.carUid));
        foreach (var limit in carCountLimits)
            limit.uid = Known(limit.uid);
        foreach (var carport in carports)
            carport.uid = Known(carport.uid);
        foreach (var car in lstCars.Where(static car => car.isUse))
        {
            // After the clock was set back, the stay counts from now on.
            car.parkTimeStart = Math.Min(car.parkTimeStart, WQTime.CurrentUnix());
            car.parkTimeEnd = WQTime.EndOfWait(car.parkTimeEnd, car.parkTimeMax + ParkAutoEndTime);
            car.parkTimeLeave = WQTime.EndOfWait(car.parkTimeLeave, car.parkTimeMax + ParkAutoLeaveTime);
            if (GetParkByCar(car) == null)
                car.Leave();
        }
        foreach (var park in lstParks)
            if (park is { carId: > 0, car: not { isUse: true } })
                park.Clear();
        UpdatePlayerCars();
    }

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("Market_CarCountLimit", carCountLimits, static (limit, _) => $"{limit.uid}");
        fields.Records("Market_Carport", carports, static (carport, _) => $"{carport.uid}");
        fields.Records("Market_Cars", lstCars, static (car, _) => $"{car.carUid}_{car.buyTime}");
        fields.Records("Market_Parks", lstParks, static (park, _) => $"{park.parkUid}_{park.id}");
    }

    /// <summary>Any number that isn't a neighbour's becomes the player's, as the game may have been saved under another account.</summary>
    private static long Known(long uid) => uid == -1 || MarketConfManager.instance!.lstPlayersConf.Exists(player => player.uid == uid) ? uid : Self;

    private void InitData()
    {
        Settle(Self);
        ParkSystemNpcManager.Instance?.IsUpdate = true;
    }

    private static void CarsChanged(long uid)
    {
        if (uid == Self)
            Instance!.UpdatePlayerCars();
        WQGameManager.RequestSaveUserBlob();
    }

    private static void BayChanged(Park park)
    {
        MarketNotifications.RaiseParkDataChange((ulong)park.parkUid);
        WQGameManager.RequestSaveUserBlob();
    }

    private static void Replace<T>(List<T> list, List<T> with)
    {
        list.Clear();
        list.AddRange(with);
    }
}
