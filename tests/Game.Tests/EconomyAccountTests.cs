/*
 * Runs an EconomyManager against the local economy service while the web answers properly, twice
 * or not at all. The class itself plays the manager's three partners: it forwards service calls to
 * the client, and its store front and game do next to nothing. Begin makes a manager from a save,
 * WaitFor waits for its first news from the service, and Pass gives it frames and time to send
 * what was committed.
 */
using Economy;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>What is spent of an online account holds here at once, and counts once at the service.</summary>
public sealed class EconomyAccountTests : ServicesTest, IEconomyService, IStoreFront, IEconomyGame
{
    public EconomyAccountTests()
    {
        Assets.Open(Assets.FindFolder());
        new LocalEconomy(static () => "7").AddTo(StandIns.Calls);
    }

    [Theory]
    [InlineData(AnswerKind.Right)]
    [InlineData(AnswerKind.Twice)]
    [InlineData(AnswerKind.Never)]
    public void WhatIsSpentCountsOnceHoweverTheServiceAnswers(AnswerKind kind)
    {
        DaduRequestV2.Patience.Value = 0.3f;
        var manager = Begin([]);
        WaitFor(() => manager.Catalog.Items.Count > 0);
        // The balances to come are 100 - 60 = 40 coins and 2 shovels.
        Assert.True(manager.Commit("gift", new Adjustment("coin", 100, true), new Adjustment("Shovel_01", 2, false)));
        StandIns.Web.Answers["calls"] = kind;
        Assert.True(manager.Commit("spade", new Adjustment("coin", -60, true)));
        // Only 40 coins are left here, so spending 41 is refused without waiting for the service.
        Assert.False(manager.Commit("too much", new Adjustment("coin", -41, true)));
        Pass(manager);
        Assert.Equal((40, 2), (manager.Account["coin"], manager.Account["Shovel_01"]));

        // The game ends, and goes on from what it saved.
        StandIns.Web.Answers.Clear();
        // The state goes through JSON text, so only what survives that reaches the next manager.
        var next = Begin(Json.ReadMap(Json.Write(manager.Write()))!);
        WaitFor(() => next.Catalog.Items.Count > 0);
        Pass(next);
        Assert.Equal((40, 2), (next.Account["coin"], next.Account["Shovel_01"]));

        // Whoever begins without any save learns the same of the service.
        var stranger = Begin([]);
        WaitFor(() => stranger.Account["coin"] > 0);
        Assert.Equal((40, 2), (stranger.Account["coin"], stranger.Account["Shovel_01"]));
    }

    private EconomyManager Begin(OrderedMap saved)
    {
        // Removes the catalog file in the data folder, so a manager can't start from one that was
        // left there before.
        File.Delete(Path.Combine(Paths.Data, "catalog.economy.db.txt"));
        var manager = new EconomyManager(LocalEconomy.ReceiptKey, Paths.Data, this, this, this);
        manager.Read(saved);
        manager.Startup();
        return manager;
    }

    private void Pass(EconomyManager manager)
    {
        for (var i = 0; i < 4; i++)
        {
            for (var frame = 0; frame < 150; frame++)
            {
                Frames();
                Thread.Sleep(1);
            }
            // Each of the four rounds ends with a jump of 61 seconds, so that waiting times of up
            // to a minute run out before Update.
            Now.Advance(61);
            manager.Update();
        }
    }

    /// <summary>
    /// An error becomes code -1 and any other answer 0.
    /// </summary>
    void IEconomyService.Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer) =>
        DaduClientV2.Singleton.CallImmediate(method, parameters, response => answer(new EconomyAnswer(response.Map, response.Error ? -1 : 0)));

    void IStoreFront.Startup(IStoreFrontListener listener) { }

    void IStoreFront.Purchase(Item item, string requestId) { }

    void IStoreFront.ClosePurchase(string transactionId) { }

    void IStoreFront.RefundPurchase(string transactionId) { }

    bool IEconomyGame.HandlePurchase(RealMoneyPurchase purchase) => true;

    /// <summary>
    /// Reports the save as done at once, so the manager has no save to wait for.
    /// </summary>
    void IEconomyGame.Save(Action saved) => saved();

    void IEconomyGame.OnPurchasePaid(string itemSku) { }

    void IEconomyGame.OnPurchaseCancel(string itemSku) { }

    void IEconomyGame.OnPurchaseError(string itemSku, EconomyErrorCode errorCode) { }

    void IEconomyGame.OnPurchaseWarning(string itemSku) { }

    void IEconomyGame.OnCatalogChanged() { }
}
