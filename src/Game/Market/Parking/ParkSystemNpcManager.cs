namespace Shopvane;

/// <summary>Plays the neighbours in the car parks: they come, fetch their cars once these have earned all they can, and send the player's cars home.</summary>
public class ParkSystemNpcManager : Component
{
    private const int Models = 10;

    private float refreshTimer, parkTimer;

    /// <summary>Seconds between two checks of which cars have to leave.</summary>
    public float refreshDuration = 3f;

    /// <summary>Seconds between two arrivals.</summary>
    public float parkDuration = 15f;

    /// <summary>Set once the player has cars and bays.</summary>
    [Runtime] public bool IsUpdate;

    public static ParkSystemNpcManager? Instance { get; private set; }

    private static ParkSystemServerManager Server => ParkSystemServerManager.Instance!;

    public override void Attached() => Instance = this;

    public override void Update()
    {
        if (!IsUpdate || !MarketConst.ParkSysUnlock)
            return;
        if ((parkTimer += Clock.Delta) >= parkDuration)
        {
            parkTimer = 0f;
            SimPark();
        }
        if ((refreshTimer += Clock.Delta) < refreshDuration)
            return;
        refreshTimer = 0f;
        SimEndPark();
        SimLeaveCar();
    }

    /// <summary>A friend's car comes to one of the player's free bays.</summary>
    public static void SimPark()
    {
        FriendSystemServerManager.Instance!.UpdateAllFriend();
        var bays = Server.GetParksIdleByUid(ParkSystemManager.SelfUid);
        if (FriendSystemManager.FriendList.Count > 0 && bays.Count > 0)
            Park((long)Rng.Pick(FriendSystemManager.FriendList).uid, Rng.Pick(bays), static _ => WQTime.CurrentUnix());
    }

    public static void SimEndPark()
    {
        foreach (var car in Server.GetCarsParking())
        {
            if (car.carUid == ParkSystemManager.SelfUid || WQTime.CurrentUnix() < car.parkTimeEnd || Server.GetParkByCar(car) is not { } park)
                continue;
            if (park.parkUid == ParkSystemManager.SelfUid)
                MailSystemServerManager.Instance!.ParkEarn(car, park);
            ParkSystemServerManager.EndPark(car, park);
        }
    }

    public static void SimLeaveCar()
    {
        foreach (var park in Server.GetParksParking())
        {
            if (park.parkUid == ParkSystemManager.SelfUid || park.car is not { } car || WQTime.CurrentUnix() < car.parkTimeLeave)
                continue;
            if (car.carUid == ParkSystemManager.SelfUid)
                MailSystemServerManager.Instance!.CarEarn(car);
            ParkSystemServerManager.EndPark(car, park);
        }
    }

    /// <summary>Parks cars in a neighbour's car park before the player looks at it, as if others had been there. At least one bay stays free.</summary>
    public static void SimParkAI(long parkUid)
    {
        var free = Server.GetParksIdleByUid(parkUid);
        if (free.Count < 2)
            return;
        var (empty, taken) = (Rng.Range(0, free.Count), Rng.Range(0, free.Count - 1));
        if (taken >= empty)
            taken++;
        for (var i = 0; i < free.Count; i++)
            if (i == taken || i != empty && Rng.Range(0, 100) > 49)
                SimParkAI(free[i]);
    }

    private static void SimParkAI(Park targetPark)
    {
        var others = MarketConfManager.instance!.GetPlayersConfExpectId((int)targetPark.parkUid);
        if (others.Count > 0)
            Park(Rng.Pick(others).uid, targetPark, static car => WQTime.CurrentUnix() - (int)(car.parkTimeMax * Rng.Value));
    }

    private static void Park(long uid, Park park, Func<Car, long> since)
    {
        Server.Settle(uid);
        if (!Server.AlreadyPark(uid, park.parkUid) && ChooseCar(uid) is { } car)
            Server.DoPark(car, park, since(car));
    }

    /// <summary>One of the neighbour's idle cars, or a new one while there is room for it. Neighbours pay nothing for these.</summary>
    private static Car? ChooseCar(long uid)
    {
        if (Server.GetCarsIdleByUid(uid) is { Count: > 0 } idle)
            return Rng.Pick(idle);
        if (!ParkSystemManager.CarStorageIdle(uid))
        {
            if (!ParkSystemManager.AbleAddCarCountLimit(uid))
                return null;
            Server.AddCarCountLimit(uid);
        }
        return Server.BuyCar(uid, Rng.Range(1, Models + 1));
    }
}
