/*
 * Tests the rules of the car park without any dialogs, on the server managers that a MarketWorld
 * provides. The constructor settles three owners, the player, Mara and Tobi, and xUnit builds a
 * new instance for each case, so every test starts from the same cars and bays. Time moves only
 * when a test says so, and SimEndPark and SimLeaveCar then have to be called to end the stays that
 * are over. Two further tests cover friend requests, which use the same neighbours.
 */
using QX.Vdk.VLocalization;

namespace Shopvane.MarketTests;

/// <summary>Cars and bays: who may park where, who is paid, and what a restart or a changed clock does to them.</summary>
public sealed class CarParkTests : IDisposable
{
    private const ulong Me = 300_000_042;
    private const int LongestStay = 3600, Mara = 0, Tobi = 1001;

    private readonly MarketWorld world = new();

    public CarParkTests()
    {
        VLocManager.Install("en_US");
        SocialNet.UserID = Me;
        // The user ID has to be known before this event, which sets up the player's own car and
        // bays. Loading a save keeps the same order.
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        Server.Settle(Mara);
        Server.Settle(Tobi);
    }

    private static ParkSystemServerManager Server => ParkSystemServerManager.Instance!;

    private static List<MailData> Letters => MailSystemServerManager.Instance!.lstMailDatas;

    /// <summary>
    /// Fails as soon as the player has a second car, so tests fetch it before they buy one.
    /// </summary>
    private static Car MyCar => Assert.Single(ParkSystemManager.Instance.SelfCars);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A car earns 15 coins per full minute and the bay 30 percent of that, rounded down: one
    /// minute gives 15 and 4.5, so 4. After 9,000 seconds only the longest stay of 3,600 counts,
    /// which is 60 * 15 = 900 and 270. A negative time, as after a clock change, earns nothing.
    /// </summary>
    [Theory]
    [InlineData(59, 0, 0)]
    [InlineData(60, 15, 4)]
    [InlineData(600, 150, 45)]
    [InlineData(9000, 900, 270)]
    [InlineData(-30, 0, 0)]
    public void ParkedCarEarnsPerFullMinuteUpToItsMaximumStay(int seconds, int forItsOwner, int forTheBay)
    {
        var bay = Bay((long)Me, 1);
        Assert.True(Server.DoPark(Server.GetCarsByUid(Tobi)[0], bay, WQTime.CurrentUnix()));
        Assert.Equal((forItsOwner, forTheBay), (bay.car!.GetCarEarn(seconds), bay.GetParkEarn(seconds)));
    }

    [Fact]
    public void EveryPlayerStartsWithOneCarAndThreeOpenBays()
    {
        // Settling the same owners again must not give anyone a second car or more bays.
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        Server.Settle(Tobi);
        const int players = 3;
        Assert.Equal((players, players * 9, players * 3), (Server.lstCars.Count, Server.lstParks.Count, Server.lstParks.Count(static park => park.IsFree)));
        // The client's list is empty until UpdateParklots fills it. With bays 1 to 3 open, only
        // the fourth can then be unlocked.
        Assert.True(ParkSystemManager.Instance.SelfParks.Count == 0 && !ParkSystemManager.Instance.PrevParkUnlock(4));
        Server.UpdateParklots((long)Me);
        Assert.True(ParkSystemManager.Instance.PrevParkUnlock(4) && !ParkSystemManager.Instance.PrevParkUnlock(5));
    }

    [Fact]
    public void EachOwnerCanParkOnlyOneCarPerCarPark()
    {
        Assert.True(Server.DoPark(MyCar, Bay(Mara, 1), WQTime.CurrentUnix()));
        var second = Server.BuyCar((long)Me, 4);
        // Three refusals and permissions in a row: Mara's park already has a car of this owner,
        // Tobi's ninth bay is still locked, and his first is open and free.
        Assert.False(Server.DoPark(second, Bay(Mara, 2), WQTime.CurrentUnix()));
        Assert.False(Server.DoPark(second, Bay(Tobi, 9), WQTime.CurrentUnix()));
        Assert.True(Server.DoPark(second, Bay(Tobi, 1), WQTime.CurrentUnix()));
    }

    [Fact]
    public void CarsBoughtInTheSameSecondGetDifferentTimestamps()
    {
        for (var i = 0; i < 4; i++)
            Server.BuyCar((long)Me, 2);
        Assert.Equal(5, Server.GetCarsByUid((long)Me).Select(static car => car.buyTime).Distinct().Count());
    }

    [Fact]
    public void ParkingEndsOnTimeAndItsEarningsAreMailedOnce()
    {
        SuperMarketMgr.Instance.mPrise = 20000;
        var wait = LongestStay + Server.ParkAutoEndTime;
        Server.DoPark(Server.GetCarsByUid(Tobi)[0], Bay((long)Me, 1), WQTime.CurrentUnix());
        Server.DoPark(MyCar, Bay(Mara, 1), WQTime.CurrentUnix());
        // Stops one second before the end, to show that nothing is mailed early.
        world.Pass(wait - 1);
        ParkSystemNpcManager.SimEndPark();
        ParkSystemNpcManager.SimLeaveCar();
        Assert.Empty(Letters);

        world.Pass(1);
        // The second round finds the same stays already ended and must not mail them again.
        for (var i = 0; i < 2; i++)
        {
            ParkSystemNpcManager.SimEndPark();
            ParkSystemNpcManager.SimLeaveCar();
        }
        // Tobi's car in the player's bay brings 270 for the bay, and the player's car at Mara's
        // brings 900.
        Assert.Equal([(EnumMailType.PARK, 270), (EnumMailType.CAR, 900)], Letters.Select(static letter => (letter.type, letter.count)));
        Assert.False(MyCar.isUse);

        Assert.Equal(("coin", 1170), Assert.Single(Assert.Single(MailSystemServerManager.Deeds()).Rewards));
        var first = Letters[0];
        // The calls run from left to right: the first letter pays 270 and then nothing, MailAll
        // pays the 900 that are left and then nothing.
        Assert.Equal((270, 0, 900, 0), (MailSystemServerManager.Instance!.MailOne(first), MailSystemServerManager.Instance.MailOne(first),
            MailSystemServerManager.Instance.MailAll(), MailSystemServerManager.Instance.MailAll()));
    }

    [Fact]
    public void SellingAParkedCarFreesItsBay()
    {
        var (car, bay) = (MyCar, Bay(Mara, 1));
        Server.DoPark(car, bay, WQTime.CurrentUnix());
        Assert.True(Server.SellCar(car));
        Assert.False(Server.SellCar(car));
        Assert.True(bay.IsFree);
    }

    [Fact]
    public void CarParkSaveLoadsWithANewAccountAndAnEarlierClock()
    {
        Server.DoPark(MyCar, Bay(Mara, 1), WQTime.CurrentUnix());
        ParkSystemServerManager.UnlockParklot(Bay((long)Me, 4));
        Server.AddCarCountLimit((long)Me);
        var saved = Json.ReadMap(Json.Write(Server.GetBlobDataToSave()))!;
        // Makes one of Tobi's bays claim a car that doesn't exist, since no car has this purchase
        // time. Loading must free the bay.
        var orphan = QXUtil.GetDictionary(saved, "Market_Parks")!.Values.OfType<OrderedMap>().First(park => (long)park["parkUid"]! == Tobi);
        (orphan["carId"], orphan["carUid"], orphan["buyTime"]) = (3L, (long)Mara, 1L);

        SocialNet.UserID = Me + 1;
        // Two hours back, so the times in the save lie in the future.
        world.Time.Advance(-7200);
        Server.RestoreFromBlobData(saved);
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();

        Assert.Equal((true, 0, 6), (MyCar.isUse, MyCar.ParkTimes, Server.GetCarCountLimit((long)Me + 1)));
        // The saved time to leave would be two hours too late by the new clock, so it must have
        // been cut to the longest possible stay from now.
        Assert.True(MyCar.parkTimeLeave <= WQTime.CurrentUnix() + LongestStay + Server.ParkAutoLeaveTime);
        Assert.True(Bay((long)Me + 1, 4).isUnlock && Bay(Tobi, 1).IsFree);
    }

    /// <summary>
    /// The bonus alone is rounded down: 16 * 0.06 = 0.96 adds nothing, and 900 * 0.27 adds 243. In
    /// the first case 0.06f is slightly less than 0.06, so cutting off the exact product would give
    /// 17 instead of 18.
    /// </summary>
    [Theory]
    [InlineData(300, 0.06f, 318)]
    [InlineData(16, 0.06f, 16)]
    [InlineData(900, 0.27f, 1143)]
    public void BayBonusIsRoundedDownToWholeCoins(int earned, float share, int paid) =>
        Assert.Equal(paid, Park.WithBonus(earned, new ParkConf { earnAdd = share }));

    [Fact]
    public void AcceptingFriendRequestsAddsEachFriendOnce()
    {
        var friends = FriendSystemServerManager.Instance!;
        Assert.Equal([0UL], FriendSystemManager.FriendList.Select(static friend => friend.uid));
        // Six requests leave five, because 2002 asks twice.
        foreach (var asking in (ulong[])[1001, 1002, 1003, 2001, 2002, 2002])
            friends.AddFriend(asking, initiative: false);
        Assert.Equal(5, FriendSystemManager.InviteRequestList.Count);
        friends.AcceptOneInvite(1002);
        friends.AcceptOneInvite(1002);
        Assert.True(friends.RefuseOneInvite(1003) && !friends.RefuseOneInvite(1003));
        // Only the lower half of this number matches a neighbour's, so it belongs to nobody.
        Assert.False(friends.AddFriend((1UL << 32) + 1005, initiative: true));
        Assert.Equal([0UL, 1002UL], FriendSystemManager.FriendList.Select(static friend => friend.uid));
        friends.AcceptAllInvite();
        // Mara (0) and 1002 were friends before; 1001, 2001 and 2002 join them now, and the
        // refused 1003 doesn't.
        Assert.Equal(5, FriendSystemManager.FriendList.Count);
    }

    [Fact]
    public void OnlyTwoNeighboursADayAcceptAFriendRequest()
    {
        var friends = FriendSystemServerManager.Instance!;
        // A null means that the neighbour accepts. The order matters, because the first two use up
        // the day's limit.
        Assert.Equal([null, null, "friend_enough"], ((ulong[])[2001, 2002, 2003]).Select(friends.Ask));
        world.Pass(WQTime.DAY);
        Assert.Null(friends.Ask(2003));
    }

    /// <summary>
    /// Bays are numbered from 1, the list starts at 0. The bay is looked up on each call, so it is
    /// also the current one after a save was loaded.
    /// </summary>
    private static Park Bay(long uid, int id) => Server.GetParksByUid(uid)[id - 1];
}
