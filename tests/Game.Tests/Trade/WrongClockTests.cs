using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.TradeTests;

/// <summary>The computer's clock was weeks ahead while the player played, and is right again at the next start.</summary>
[Trait("Process", "Saves")]
public sealed class WrongClockTests : IDisposable
{
    private const int Ahead = 60 * 86400;

    private readonly StartedGame started = new();

    private static TradeMarket Market => SeafarerManager_New.Instance!;

    public void Dispose() => started.Dispose();

    [Fact]
    public void TradingResumesAfterAFastClockIsCorrected()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 20);
        HUD.SetCurrency("Carrot_01", 30);
        game.SaveAndRestart(Ahead);
        game.GoToTheFarm();
        game.Run(15f);
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
        Market.Sell(Market.Mine[0], "Carrot_01", 8, ItemManager.Instance!.GetItem("Carrot_01")!.offerPrice, Assert.True);
        ZaduZorudManager.Instance!.SendOutgoingPackages([new ZaduZorudPackage { itemId = "Carrot_01", amount = 10 }]);
        Market.FetchSellers(TradingTab.Global, static (_, _) => { });
        for (var bought = 0; Market.CanBuy() && bought < 100; bought++)
        {
            Market.FetchFriend(FriendInfo.BuiltInId, static (offers, _) =>
                Market.Buy(offers.First(static offer => offer.itemId == "Egg_01"), "friends", Vector3.Zero, static () => { }));
            game.Run(0.2f);
            HUD.SetCurrency("Egg_01", 0);
            HUD.SetCurrency("coin", 50_000);
        }
        Assert.False(Market.CanBuy());

        game.SaveAndRestart(-Ahead);
        game.GoToTheFarm();
        Assert.True(Market.CanBuy());
        Assert.InRange(Market.SecondsUntilNextSync(), 0, 86400);
        game.SaveAndRestart(3 * 86400);
        game.GoToTheFarm();
        game.Run(15f);
        Market.Request_GetMine(static _ => { });
        game.Run(0.5f);
        Assert.Equal(1, Market.Sold);
        Assert.NotEmpty(ZaduZorudManager.Instance!.State!.incoming);
    }

    [Fact]
    public void MerchantsReturnAfterAFastClockIsCorrected()
    {
        const string Salesman = "TravelingSalesman_01";
        var game = started.Play;
        HUD.SetCurrency("level", 20);
        game.SaveAndRestart(Ahead);
        game.GoToTheFarm();
        var skipped = MerchantManager.Instance!.GetActiveTrollOrder(Salesman, createNewIfNeeded: true);
        Assert.NotNull(skipped);
        MerchantManager.Instance.SetTrollOrderState(Salesman, "skipped");
        OrderboardMerchantComponent._Instance!.DismissOffer(3);

        game.SaveAndRestart(-Ahead);
        game.GoToTheFarm();
        var order = MerchantManager.Instance!.GetActiveTrollOrder(Salesman, createNewIfNeeded: true);
        Assert.Same(order, MerchantManager.Instance.GetTopTrollMerchantOrder(Salesman));
        Assert.Equal("active", order!.state);
        game.Skip(901);
        game.Run(1f);
        Assert.DoesNotContain(OrderboardMerchantComponent._Instance!.GetOffers(), static offer => offer.state == "wait");
    }

    [Fact]
    public void RentalsKeepTheirLengthAfterAFastClockIsCorrected()
    {
        const int Place = 4;
        var game = started.Play;
        game.SaveAndRestart(Ahead);
        game.GoToTheFarm();
        SuperMarketMgr.Instance.RentRobot(3600);
        SuperMarketMgr.Instance.RentRobot(3600);
        Assert.NotNull(CargoBook.Instance!.Rent(Place));
        HeroManager.Instance!.SpawnAndIntroduceFriend(Haoyou.friendInfoDic.Values.First());
        game.SaveAndRestart(-Ahead);
        game.GoToTheFarm();
        Assert.InRange(Assert.Single(HeroManager.Instance!.FriHeroList).InvitationTime - WQTime.CurrentUnix(), 1, WQTime.DAY);
        Assert.InRange(SuperMarketMgr.Instance.RobotEndTime - WQTime.CurrentUnix(), 7000, 7200);
        Assert.InRange(CargoBook.Instance!.Places()[Place].autobuyTime - WQTime.CurrentUnix(), 1, TradePlaces.LongestRent);
    }

    [Fact]
    public void DailyRewardsRenewTheNextDayButNotIfTheClockIsSetBack()
    {
        const string Gift = "GiftOfTheDay";
        var game = started.Play;
        UseAllTurns();
        Restart(Ahead);
        UseAllTurns();
        Restart(-Ahead);
        Assert.Equal((0, 0, true, 1), Left());
        Restart(86400);
        Assert.Equal((SocialDailyBonusManager_New.TOTALROUND, 10, false, 0), Left());

        void Restart(double secondsLater)
        {
            game.SaveAndRestart(secondsLater);
            game.GoToTheFarm();
        }

        static void UseAllTurns()
        {
            for (var wheel = SocialDailyBonusManager_New.Instance!; wheel.SpinsLeft > 0;)
                wheel.ChoosePrize();
            while (JueseDataManager.FallCoin())
                continue;
            Assert.True(OnceADay.Take(Gift));
            EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.挖矿);
        }

        static (int Turns, int Coins, bool IsGiftTaken, int Work) Left() => (
            SocialDailyBonusManager_New.Instance!.SpinsLeft, JueseDataManager.GetFallCoinSurplusCount(), OnceADay.IsTaken(Gift),
            EverydayWorkManager.Instance!.getTaskDoneTimes((int)EverydayWorkType.挖矿));
    }
}
