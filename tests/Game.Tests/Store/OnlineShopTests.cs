/*
 * Buys from the online shop of a started game while the game is killed, the service refuses or the
 * account changes, and compares money and gems as one pair before and after. A test waits until
 * package 13 has an offer, then slows down or replaces service calls through StandIns. For the
 * kill test, the player folder is copied at several moments of one purchase and the game is
 * restarted from the copies. Purse and Bill read the running game at each use, so a balance needed
 * later must be stored before paying.
 */
using System.Collections.Concurrent;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>The running game with its online shop, killed again and again while the player buys gems.</summary>
[Trait("Process", "Saves")]
public sealed class OnlineShopTests : IDisposable
{
    /// <summary>
    /// Paying for the card in this row must turn a purse of (m, g) into (m - 60, g + 9).
    /// </summary>
    private const int Row = 6, Gems = 9, Price = 60;

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so the tests here don't share a
    /// game.
    /// </summary>
    private readonly StartedGame started = new();
    private readonly string killed = Directory.CreateTempSubdirectory("shopvane-").FullName;

    private static (int Money, int Gems) Purse => (PocketMoney.Instance!.Held, InventoryHelper.CountOf("key"));

    /// <summary>
    /// Null while no dialog is open or while the last one opened isn't a bill, which lets WaitFor
    /// poll it.
    /// </summary>
    private static PaymentDialog? Bill => WQUIManager.Instance!.GetOpenDialogs().LastOrDefault()?.Get<PaymentDialog>();

    public void Dispose()
    {
        // The game ends before the folder goes, because restarts are given player folders below
        // it.
        started.Dispose();
        Directory.Delete(killed, recursive: true);
    }

    [Fact]
    public void KillingTheGameDuringAPurchaseNeverLosesOrDuplicatesIt()
    {
        var game = started.Play;
        WaitForShop();
        // Puts the starting balance on disk, so that a copy taken early in the purchase has a
        // state to return to.
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        var before = Purse;
        var after = (before.Money - Price, before.Gems + Gems);
        StorePanel.Open("key");
        game.Run(3f);
        StorePanel.Instance!.FindCell(Row)!.Get<shopItemGrid>()!.OnClickBuy();
        game.WaitFor(static () => Bill is not null, "No bill comes");
        // Slow enough to kill the game between any two steps.
        StandIns.Calls.Delay = 0.3f;
        Bill!.OnPay();

        var moments = new List<string>();
        var purses = new List<(int, int)>();
        // The runs end 0.1, 0.25, 0.4, 0.55, 0.7, 0.85, 1 and 3 seconds after paying. With 0.15
        // seconds between the early copies, a step delayed by 0.3 seconds can't pass unseen.
        foreach (var seconds in (float[])[0.1f, 0.15f, 0.15f, 0.15f, 0.15f, 0.15f, 0.15f, 2f])
        {
            game.Run(seconds);
            moments.Add(Path.Combine(killed, $"{moments.Count}"));
            purses.Add(Purse);
            PlayerFolder.Copy(Path.GetDirectoryName(Paths.Data)!, moments[^1]);
            // The first copy is used up by a restart below, and the closed shop needs the same
            // moment once more.
            PlayerFolder.Copy(moments[^1], moments[^1] + " again");
        }
        Assert.Equal(after, Purse);
        // In at least one copy, the money is paid and the gems haven't arrived.
        Assert.Contains((before.Money - Price, before.Gems), purses);
        var results = moments.ConvertAll(folder =>
        {
            game.SaveAndRestart(playerFolder: Path.Combine(folder, "player"));
            game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
            WaitForShop();
            // A copy from before the payment matches at once. One with the money gone and the gems
            // missing must reach the finished state within 30 seconds.
            game.WaitFor(() => Purse == before || Purse == after, "What was paid for does not come", 30f);
            // Gives a second delivery time to show up before the purse is read.
            game.Run(2f);
            return Purse;
        });
        Assert.All(results, purse => Assert.Contains(purse, new[] { before, after }));
        // The last copy was taken after the purchase had finished, so falling back to the old
        // balance would be a loss here.
        Assert.Equal(after, results[^1]);

        // The gems still arrive if the shop has been closed for good in the meantime.
        game.SaveAndRestart(playerFolder: Path.Combine(moments[purses.IndexOf((before.Money - Price, before.Gems))] + " again", "player"));
        // Must be registered before the wait below runs the loading, or the shop would open as
        // usual.
        WQEngineNotifications.GameWillLoad += static () => WQVRuntime.Values["EconomyClient"] = false;
        game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        game.WaitFor(() => Purse == after, "A closed shop keeps the money", 60f);
        // Proves that the shop really was closed, so the gems came without it.
        Assert.Null(EconomyRoad.OfferFor(IAPManager.PackageAt(13)!));
    }

    [Fact]
    public void TheFirstPurchaseDoesNotHoldUpAFrameWhileTheDiskWrites()
    {
        var game = started.Play;
        WaitForShop();
        var before = Purse;
        StorePanel.Open("key");
        game.Run(3f);
        StorePanel.Instance!.FindCell(Row)!.Get<shopItemGrid>()!.OnClickBuy();
        game.WaitFor(static () => Bill is not null, "No bill comes");
        var (thread, waits) = (Environment.CurrentManagedThreadId, 0);
        // Counts calls on the test's own thread. Writes on another thread leave the count at 0.
        AtomicFile.Probe = () => waits += Environment.CurrentManagedThreadId == thread ? 1 : 0;
        Bill!.OnPay();
        game.WaitFor(() => Purse == (before.Money - Price, before.Gems + Gems), "What was paid for does not come");
        // The probe is static and would go on counting in later tests.
        AtomicFile.Probe = null;
        Assert.Equal(0, waits);
    }

    [Fact]
    public void AnOfferWhosePurchaseWasRefusedRemainsAvailable()
    {
        var game = started.Play;
        WaitForShop();
        // Answers the purchase call with a refusal, after the player has already pressed Pay.
        StandIns.Calls.Add("InAppPurchase.handle", static (_, _) => throw new ServiceRefusal("Not any more", "428"));
        var before = Purse;
        foreach (var (id, button) in (ReadOnlySpan<(string, string)>)[("StarterPack", "Buy"), ("Sale_Spring", "Cells/Two/Buy")])
        {
            var card = WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>(id)!;
            MotdMainDialog.OpenCustomMotd(card);
            game.Run(1f);
            game.Tap($"{card.prefab}(Clone)/{button}");
            game.Tap("Payment(Clone)/Pay");
            game.WaitFor(() => SceneObject.FindFirst<GiftPayFailDialog>() != null, "Nobody says that it failed", 20f);
            Assert.Equal(before, Purse);
            // A running cooldown or a set flag would mark the offer as used, so both must still be
            // zero.
            Assert.Equal((0L, 0), ((long)card.runtimeCooldownExpiration, InventoryHelper.GetFlag("DidBuyStarterPack")));
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        }
    }

    [Fact]
    public void AnOfferWhosePurchaseCompletesAfterAKillIsNotMadeAgain()
    {
        var game = started.Play;
        WaitForShop();
        var before = Purse;
        MotdMainDialog.OpenCustomMotd(Sale());
        game.Run(1f);
        StandIns.Calls.Delay = 0.5f;
        game.Tap($"{Sale().prefab}(Clone)/Cells/Two/Buy");
        game.WaitFor(static () => Bill is not null, "No bill comes");
        Bill!.OnPay();
        // Stops within the first delayed call, as 0.2 is less than 0.5 seconds. The next check
        // confirms that no gems have arrived before the kill.
        game.Run(0.2f);
        Assert.Equal(before.Gems, Purse.Gems);
        game.KillAndRestart();
        game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        game.WaitFor(() => Purse.Gems > before.Gems, "What was paid for does not come", 60f);
        // The dialog that started the purchase is gone after the restart, so the late delivery
        // itself has to start the cooldown.
        Assert.True(Sale().runtimeCooldownExpiration > 0);

        // Looks the card up at each use, so that the check after the restart reads the card of the
        // restarted game.
        static ProtoMotd Sale() => WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("Sale_Spring")!;
    }

    [Fact]
    public void TheLocalShopOffersTheGoodsAndPricesFromTheDesignData()
    {
        WaitForShop();
        foreach (var package in WQProtoDatabase.All<ProtoInAppPurchase>().Where(static one => one.showToUser && PackageSale.PayPointOf(one) > 0))
        {
            var offer = EconomyRoad.OfferFor(package);
            Assert.True(offer is not null, $"{package.id} is missing");
            // Both sides are sorted, because the order of the goods doesn't matter.
            Assert.Equal(
                package.currencyAmounts!.Select(static one => $"{one.Key} {one.Value}").Order(),
                EconomyRoad.GoodsOf(offer.Adjustments).Select(static one => $"{one.key} {one.amount}").Order());
            // The pay point's price is in hundredths of the offer's: 60 there matches 0.60 here.
            Assert.Equal(PayConstant.getPayPointPrice(PackageSale.PayPointOf(package)), 100 * offer.Price!.Value);
        }
    }

    [Fact]
    public void SwitchingAccountsMidGameOpensAShopForTheNewAccount()
    {
        // The first shop must be open, or this would test a first start instead of a switch.
        WaitForShop();
        // The service has moved to another address in the meantime.
        var asked = new ConcurrentQueue<string>();
        StandIns.Web.Add("elsewhere/", request =>
        {
            // The web server may answer on another thread, hence the concurrent queue. An entry
            // reads like "GET /elsewhere/startup".
            asked.Enqueue($"{request.Method} {request.RequestUri!.AbsolutePath}");
            return "{}"u8.ToArray();
        });
        // The address changes before the player id, so that the shop opened for the new account
        // already asks there.
        ServiceAddresses.Current = ServiceAddresses.Current with { OnlineShopEndpoints = LocalWebServer.Address + "elsewhere/" };
        DaduClientV2.Singleton.CurrentSessionObject!.PlayerId = "4711";
        started.Play.WaitFor(() => asked.Contains("GET /elsewhere/startup"), "Nobody asks there");
        Assert.Contains("4711", Json.Write(EconomyRoad.Instance!.GetBlobDataToSave()));
        // The new address answers with nothing but an empty object, and still the package must
        // have an offer.
        Assert.NotNull(EconomyRoad.OfferFor(IAPManager.PackageAt(13)!));
    }

    private void WaitForShop() =>
        started.Play.WaitFor(static () => EconomyRoad.OfferFor(IAPManager.PackageAt(13)!) is not null, "The online shop stays closed", 30f);
}
