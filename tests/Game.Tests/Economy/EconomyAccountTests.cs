using Economy;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.EconomyTests;

/// <summary>Spending from an online account counts here at once, and exactly once at the service.</summary>
[Trait("Process", "Streets")]
public sealed class EconomyAccountTests : ServicesTest, IEconomyService
{
    private readonly QuietShop shop = new();
    private string player = "7";

    public EconomyAccountTests()
    {
        Assets.Open(Assets.FindFolder());
        new LocalEconomy(() => player).AddTo(StandIns.Calls);
    }

    [Theory]
    [InlineData(AnswerKind.Right)]
    [InlineData(AnswerKind.Twice)]
    [InlineData(AnswerKind.Never)]
    public void SpendingCountsOnceHoweverTheServiceAnswers(AnswerKind kind)
    {
        var manager = Begin([]);
        WaitFor(() => manager.Catalog.Items.Count > 0);
        var patience = DaduRequestV2.Patience.Value;
        // All other answers may take longer on a busy computer.
        if (kind == AnswerKind.Never)
            DaduRequestV2.Patience.Value = 0.3f;
        Assert.True(manager.Commit("gift", AccountAdjustmentRecord.Currency("coin", 100), AccountAdjustmentRecord.Good("Shovel_01", 2)));
        StandIns.Web.Answers["calls"] = kind;
        Assert.True(manager.Commit("spade", AccountAdjustmentRecord.Currency("coin", -60)));
        Assert.False(manager.Commit("too much", AccountAdjustmentRecord.Currency("coin", -41)));
        Pass(manager);
        Assert.Equal((40, 2), (manager.Account["coin"], manager.Account["Shovel_01"]));

        // The game ends, and goes on from its saved state.
        StandIns.Web.Answers.Clear();
        DaduRequestV2.Patience.Value = patience;
        var next = Begin(Json.ReadMap(Json.Write(manager.Write()))!);
        WaitFor(() => next.Catalog.Items.Count > 0);
        Pass(next);
        Assert.Equal((40, 2), (next.Account["coin"], next.Account["Shovel_01"]));

        // A game without any saved state learns the same account from the service.
        var stranger = Begin([]);
        WaitFor(() => stranger.Account["coin"] > 0);
        Assert.Equal((40, 2), (stranger.Account["coin"], stranger.Account["Shovel_01"]));
    }

    [Fact]
    public void CouponsPurchasesGiftsAndAttributesWorkThroughTheService()
    {
        var manager = Begin([]);
        WaitFor(() => manager.Catalog.Items.Count > 0);
        var codes = new List<EconomyErrorCode>();
        foreach (var coupon in (string[])["WELCOME", "WELCOME", "no such thing"])
        {
            var asked = codes.Count;
            manager.ApplyCoupon(coupon, (code, _) => codes.Add(code));
            WaitFor(() => codes.Count > asked);
        }
        Assert.Equal([EconomyErrorCode.None, EconomyErrorCode.AlreadyUsedCouponCodeError, EconomyErrorCode.InvalidCouponCodeError], codes);
        Assert.Equal((100, 1), (manager.Account["coin"], manager.Account["Shovel_01"]));

        var item = manager.Catalog.Items.First(static one => one.GetVirtualPrice("coin")?.Value > 0);
        var price = (long)item.GetVirtualPrice("coin")!.Value;
        var good = item.Adjustments.First(static one => one.IsGoodAdjustment());
        Assert.False(manager.PurchaseVirtual(item, "coin", 3));
        Assert.True(manager.ShouldOfferForPurchase(item));
        Assert.InRange(manager.ServerTime - Clock.UtcNow, TimeSpan.FromMinutes(-1), TimeSpan.FromMinutes(1));
        manager.Commit("pay", AccountAdjustmentRecord.Currency("coin", 4 * price));
        Assert.True(manager.PurchaseVirtual(item, "coin", 3));
        Assert.True(manager.PurchaseVirtualGift(item, "coin", 1, Snid.QX, "8"));
        Assert.Throws<ArgumentException>(() => manager.SpendVirtual(item, 1));
        Assert.StartsWith("quantity", Assert.Throws<ArgumentException>(() => manager.SpendVirtual(item, 0)).Message);
        Assert.False(manager.Commit("all at once", [.. Enumerable.Range(0, 21).Select(static i => AccountAdjustmentRecord.Good($"good {i}", 1))]));
        manager.Commit("lend", AccountAdjustmentRecord.Good("hat", 1, 3600));
        Pass(manager);
        Assert.Empty((List<OrderedMap>)manager.Write()["transactions"]!);
        Assert.Equal((100, (good.Code == "Shovel_01" ? 1 : 0) + (3 * good.Amount)), (manager.Account["coin"], manager.Account[good.Code]));
        Assert.True(manager.Account.InventoryExpiries.ContainsKey("hat"));

        // The other player finds the present, with a message that stays until it has been read.
        player = "8";
        var other = Begin([]);
        WaitFor(() => other.PlayerMessages.Count > 0);
        Assert.Equal((good.Amount, "7"), (other.Account[good.Code], other.PlayerMessages[0].SenderQid));
        other.AcknowledgePlayerMessage(other.PlayerMessages[0].Code);
        other.FetchPlayerDetails();
        WaitFor(() => other.PlayerMessages.Count == 0);

        OrderedMap? attributes = null;
        other.StoreCustomAttributes(null, new OrderedMap { ["a"] = "1" }, (_, _) => other.FetchCustomAttributes(null, (_, all) => attributes = all));
        WaitFor(() => attributes is not null);
        Assert.Equal("""{"default":{"a":"1"}}""", Json.Write(attributes));
    }

    [Fact]
    public void UnsavedTransactionsCanBeRevertedLocallyAndAtTheService()
    {
        var manager = Begin([], checkpoint: 0);
        WaitFor(() => manager.Catalog.Items.Count > 0);
        manager.Incur("first", AccountAdjustmentRecord.Currency("coin", 100));
        manager.CommitIncurredTransactions();
        Pass(manager);
        Assert.Equal(1, manager.LastSyncedCheckpoint);
        var saved = Json.ReadMap(Json.Write(manager.Write()))!;

        // The service knows of a transaction that the game hasn't saved; then the game starts from its older save.
        manager.Incur("second", AccountAdjustmentRecord.Currency("coin", 30));
        manager.CommitIncurredTransactions();
        Pass(manager);
        var again = Begin(saved, checkpoint: 1);
        WaitFor(() => again.Account["coin"] == 130);
        var results = new List<EconomyErrorCode>();
        again.DiscardServerTransactionsAndCommitIncurred(results.Add);
        WaitFor(() => results.Count == 1);
        again.FetchPlayerDetails();
        WaitFor(() => again.Account["coin"] == 100);

        // A transaction that was only incurred here never reached the service.
        again.Incur("third", AccountAdjustmentRecord.Currency("coin", 5));
        Pass(again);
        again.DiscardLocalTransactions(1);
        WaitFor(() => again.Account["coin"] == 100);
        again.Incur("fourth", AccountAdjustmentRecord.Currency("coin", 7));
        again.CommitIncurredTransactions();
        Pass(again);
        Assert.Equal((107, 2), (again.Account["coin"], again.LastSyncedCheckpoint));

        // The first game still stands on the transactions that were taken back, so the service refuses it.
        manager.DiscardServerTransactionsAndCommitIncurred(results.Add);
        WaitFor(() => results.Count == 2);
        Assert.Equal([EconomyErrorCode.None, EconomyErrorCode.InvalidRevertCheckpointError], results);
    }

    [Fact]
    public void ATransferLeavesTheSendersAccountAndReachesTheOtherPlayer()
    {
        var manager = Begin([]);
        WaitFor(() => manager.Catalog.Items.Count > 0);
        manager.Commit("pay", AccountAdjustmentRecord.Currency("coin", 50));
        manager.Transfer("help", Snid.QX, "8", AccountAdjustmentRecord.Currency("coin", 20));
        Assert.Equal(30, manager.Account["coin"]);
        Pass(manager);
        Assert.Equal(30, manager.Account["coin"]);
        Assert.False(manager.Transfer("too much", Snid.QX, "8", AccountAdjustmentRecord.Currency("coin", 31)));
        Assert.Equal(30, manager.Account["coin"]);
        Assert.Throws<ArgumentException>(() => manager.Transfer("theft", Snid.QX, "8", AccountAdjustmentRecord.Currency("coin", -1)));
        player = "8";
        var other = Begin([]);
        WaitFor(() => other.PlayerMessages.Count > 0);
        Assert.Equal((20, PlayerMessageType.PlayerTransfer), (other.Account["coin"], other.PlayerMessages[0].Type));
    }

    void IEconomyService.Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer) =>
        DaduClientV2.Singleton.CallImmediate(method, parameters, response =>
        {
            var code = !response.Error ? 0 : int.TryParse(response.ErrorType, out var error) ? error : -1;
            answer(new EconomyAnswer(response.Map, code, response.ErrorMessage ?? ""));
        });

    private EconomyManager Begin(OrderedMap saved, int checkpoint = -1)
    {
        File.Delete(Path.Combine(Paths.Data, "catalog.economy.db.txt"));
        var manager = new EconomyManager(new EconomyConfiguration { ClientReceiptKey = LocalEconomy.ReceiptKey }, Paths.Data, this, shop, shop);
        manager.Read(saved);
        manager.Startup(checkpoint);
        return manager;
    }

    private void Pass(EconomyManager manager)
    {
        for (var i = 0; i < 4; i++)
        {
            for (var frame = 0; frame < 150; frame++)
            {
                Background.Finish();
                Frames();
                Thread.Sleep(1);
            }
            Now.Advance(61);
            manager.Update();
        }
    }
}
