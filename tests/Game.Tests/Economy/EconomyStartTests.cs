/*
 * Runs an EconomyManager against a service played by the test class itself, and checks how it
 * starts, syncs, queues transactions and grants purchases. Begin reads a save into a new manager
 * and starts it. Its requests arrive in IEconomyService.Call, which notes them in asked and
 * replies before it returns, with a signed answer or, if isSilent is set, a failure; a callback
 * handed to keep waits for the test instead. Managers made within one test share the data folder,
 * the shop and asked, so counts run on from one to the next.
 */
using Economy;

namespace Shopvane.EconomyTests;

/// <summary>An online shop starts with whatever it can get: an answer, its saved data, or what the game allows a new player.</summary>
public sealed class EconomyStartTests : GameTest, IEconomyService
{
    /// <summary>
    /// The managers check answers with this key and signatures signs with it, so the two must
    /// agree.
    /// </summary>
    private const string Key = "0123456789abcdef";

    private readonly PlayerFolder player = new();
    private readonly Signatures signatures = new(Key);
    private readonly List<(string Method, OrderedMap Parameters)> asked = [];
    private readonly QuietShop shop = new();
    /// <summary>
    /// Goes into the startup answer together with its signature, so a test has to set it before
    /// Begin.
    /// </summary>
    private OrderedMap config = [];
    private bool isSilent;

    /// <summary>If set, it receives the callback of each request, so that the test can answer later.</summary>
    private Action<Action<EconomyAnswer>>? keep;

    public override void Dispose()
    {
        base.Dispose();
        player.Dispose();
    }

    [Fact]
    public void OfflineNewPlayerGetsStartingItemsAndSyncsWhenOnline()
    {
        isSilent = true;
        var manager = new EconomyManager(new EconomyConfiguration { ClientReceiptKey = Key }, Paths.Data, this, shop, shop);
        manager.AllowOfflineAccountCreation(["coin", "key"], new Dictionary<string, long> { ["coin"] = 50 }, new Dictionary<string, long> { ["hat"] = 1 });
        manager.Startup();
        Assert.Equal((true, 50, 1), (manager.DidOfflineAccountCreation, manager.Account["coin"], manager.Account["hat"]));
        // The commit succeeds offline but nothing is sent; the waiting transaction goes out once,
        // with the update 61 seconds later, when the service answers again.
        Assert.True(manager.Commit("spend", AccountAdjustmentRecord.Currency("coin", -20)));
        Assert.Equal(0, Count("VirtualGoods.createTransaction"));
        isSilent = false;
        Later(manager, 61);
        Assert.False(manager.DidOfflineAccountCreation);
        Assert.Equal(1, Count("VirtualGoods.createTransaction"));
    }

    /// <summary>The player's folder may be on a slow network, and no frame waits for it.</summary>
    [Fact]
    public void TheKeptCatalogueCanBeReadAheadInTheBackground()
    {
        // This first run leaves a catalogue in the folder. Once ReadAhead is done the file is
        // deleted and the service stays silent, so the two currencies can only come from what was
        // read in the background.
        Begin("7", []).Stop();
        isSilent = true;
        var manager = new EconomyManager(new EconomyConfiguration { ClientReceiptKey = Key }, Paths.Data, this, shop, shop);
        var reading = manager.ReadAhead();
        Assert.True(SpinWait.SpinUntil(() => reading.IsCompleted, 10_000));
        File.Delete(Path.Combine(Paths.Data, "catalog.economy.db.txt"));
        manager.Startup();
        Assert.Equal(2, manager.Currencies.Count);
    }

    [Fact]
    public void ChangingPlayerDiscardsAllButRealMoneyPurchases()
    {
        var first = Begin("7", []);
        first.Commit("earn", AccountAdjustmentRecord.Currency("coin", 5));
        ((IStoreFrontListener)first).OnPurchaseSuccess(new Receipt("t1", "sku", "data", "signature"));
        // The save passes through JSON text, so the next manager reads parsed values and not the
        // objects of the first. Login 7 keeps its 5 coins, while login 8 starts at 0 and takes
        // over just the purchase t1.
        var saved = Json.ReadMap(Json.Write(first.Write()))!;
        Assert.Equal(5, Begin("7", saved).Account["coin"]);
        var second = Begin("8", saved);
        Assert.Equal(0, second.Account["coin"]);
        Assert.Single((List<OrderedMap>)second.Write()["purchases"]!);
    }

    [Fact]
    public void AccountSyncsEvery15MinutesAndCatalogueEvery6Hours()
    {
        var manager = Begin("7", []);
        // After a pause of any length the account is fetched once, not once for each missed quarter of an hour.
        foreach (var minutes in (int[])[14, 2, 40, 14, 1])
            Later(manager, minutes * 60);
        // Counted from the latest fetch, accounts are due at minutes 16, 56 and 71, while 14 and
        // 70 come too early. Five more hours lead to minute 371, past the 360 of the catalogue,
        // and that full sync takes the place of an account fetch, so getUserState stays at 3.
        Assert.Equal((1, 3), (Count("VirtualGoods.getStartupData"), Count("VirtualGoods.getUserState")));
        Later(manager, 5 * 3600);
        Assert.Equal((2, 3), (Count("VirtualGoods.getStartupData"), Count("VirtualGoods.getUserState")));
        Assert.Equal(["full", "account", "account", "account", "full"], shop.Syncs);
    }

    [Fact]
    public void OutdatedAccountAnswerDoesNotUndoNewerChanges()
    {
        var manager = Begin("7", []);
        Action<EconomyAnswer>? late = null;
        // Holds back the reply to the account request. keep is cleared before the commit so that
        // the transaction is answered at once, with 5 coins; the held reply still says 0 and must
        // lose.
        keep = answer => late = answer;
        manager.FetchPlayerDetails();
        keep = null;
        manager.Commit("earn", AccountAdjustmentRecord.Currency("coin", 5));
        Assert.Empty((List<OrderedMap>)manager.Write()["transactions"]!);
        late!(Answer("VirtualGoods.getUserState"));
        Assert.Equal(5, manager.Account["coin"]);
    }

    [Fact]
    public void ACatalogueThatTheServiceHasNotSignedIsIgnored()
    {
        keep = answer =>
        {
            // The signature in this answer was made for the empty config, so swapping game_config
            // afterwards breaks the match.
            var forged = Answer("VirtualGoods.getStartupData").Data!;
            forged["game_config"] = new OrderedMap { ["virtual_transactions_max_batch_size"] = 1 };
            answer(new EconomyAnswer(forged));
        };
        Assert.Empty(Begin("7", []).Currencies);
    }

    [Fact]
    public void StartupAnswerAfterStopIsIgnored()
    {
        Action<EconomyAnswer>? late = null;
        // Keeps the first callback, the startup one, even if the manager asks for more.
        keep = answer => late ??= answer;
        var manager = Begin("7", []);
        manager.Stop();
        late!(Answer("VirtualGoods.getStartupData"));
        Assert.Empty(manager.Currencies);
    }

    [Fact]
    public void StartupFailureIsTrackedWithGameAndSkuIds()
    {
        isSilent = true;
        Begin("7", []);
        var failure = asked.Last(static call => call.Method == "Track.logCount").Parameters;
        Assert.Equal(
            ["startup", "failure", "ServerCommunicationError", "387", "388"],
            ((string[])["kingdom", "phylum", "class", "family", "genus"]).Select(key => failure.GetString(key)));
    }

    [Fact]
    public void PurchaseFoundInServiceHistoryIsGrantedOncePerComputer()
    {
        var manager = Begin("7", []);
        manager.HandleNonGrantedPurchase("t1", "sku");
        // Answer lists the purchase only from the third history request on, so the first two find
        // nothing. Five rounds with a count of 3 show that the asking ends once the purchase is
        // found.
        for (var i = 0; i < 5; i++)
            Later(manager, 5);
        Assert.Equal((3, 1), (Count("InAppPurchase.getTransactionHistory"), shop.Given.Count));
        Assert.Equal(40, shop.Given[0].AdjustmentRecords.Single().Amount);

        // This game has already got the purchase; a game on another computer still gets it.
        manager.SyncRealMoneyPurchases();
        Assert.Single(shop.Given);
        Begin("7", []).SyncRealMoneyPurchases();
        Assert.Equal(2, shop.Given.Count);
    }

    [Fact]
    public void TransactionsNotAcceptedInARejectedBatchStayQueued()
    {
        config = new OrderedMap
        {
            ["batch_virtual_transactions"] = "true", ["virtual_transactions_queue_send_trigger"] = 2, ["virtual_transactions_max_batch_size"] = 2,
        };
        var manager = Begin("7", []);
        Action<EconomyAnswer>? refuse = null;
        keep = answer => refuse = answer;
        // A trigger of 2 lets the first commit wait and the second send both in one batch, whose
        // callback is then held.
        manager.Commit("first", AccountAdjustmentRecord.Currency("coin", 1));
        manager.Commit("second", AccountAdjustmentRecord.Currency("coin", 2));
        var sent = asked[^1].Parameters["transactions"] as List<OrderedMap>;
        keep = null;
        refuse!(new EconomyAnswer(Json.ReadMap(Json.Write(new OrderedMap
        {
            ["player"] = Player(1),
            ["virtual_transactions"] = new List<object?> { Entry(0, 1, isTaken: true), Entry(1, 2, isTaken: false) },
        })), EconomyAnswer.RejectedForGood));
        // The service's balance of 1 already includes the accepted first transaction; the second,
        // still queued, adds its 2 coins on top, giving 3.
        Assert.Equal((3, 1), (manager.Account["coin"], ((List<OrderedMap>)manager.Write()["transactions"]!).Count));

        OrderedMap Entry(int place, long coins, bool isTaken)
        {
            var id = sent![place].GetString("transaction_identifier")!;
            return new OrderedMap
            {
                ["transaction_identifier"] = id, ["ok"] = isTaken, ["virtual_currency_adjustments"] = new List<object?> { coins, 0L },
                ["transaction_verification_signature"] = signatures.OfTransaction(id, [AccountAdjustmentRecord.Currency("coin", coins)], ["coin", "key"]),
            };
        }
    }

    void IEconomyService.Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer)
    {
        // The request is noted first because Answer looks at the last entry of asked and counts
        // the current request too. Track.logCount passes by keep, so a tracking call can't replace
        // a held callback.
        asked.Add((method, parameters));
        if (keep is not null && method != "Track.logCount")
            keep(answer);
        else
            answer(isSilent ? new EconomyAnswer(null, -1, "timeout") : Answer(method));
    }

    private int Count(string method) => asked.Count(call => call.Method == method);

    private EconomyManager Begin(string login, OrderedMap saved)
    {
        var configuration = new EconomyConfiguration { ClientReceiptKey = Key, PlayerId = login, GameId = 387, GameSkuId = 388 };
        var manager = new EconomyManager(configuration, Paths.Data, this, shop, shop);
        manager.Read(saved);
        manager.Startup();
        return manager;
    }

    private void Later(EconomyManager manager, double seconds)
    {
        Now.Advance(seconds);
        manager.Update();
    }

    /// <summary>
    /// The reply passes through JSON, so the manager gets parsed values and a test may alter its
    /// own copy. createTransaction replies with a balance of 5 whatever was committed, so tests
    /// that check the account afterwards commit 5 coins.
    /// </summary>
    private EconomyAnswer Answer(string method) => new(Json.ReadMap(Json.Write(method switch
    {
        "VirtualGoods.getStartupData" => new OrderedMap
        {
            ["game_config"] = config, ["game_config_signature"] = signatures.OfConfiguration(config),
            ["virtual_currency_config"] = new OrderedMap
            {
                ["codes"] = new List<object?> { "coin", "key" }, ["number_of_virtual_currencies"] = 2,
                ["singular_names"] = new List<object?> { "coin", "gem" }, ["plural_names"] = new List<object?> { "coins", "gems" },
            },
        },
        "VirtualGoods.getUserState" => new OrderedMap { ["player"] = Player(0) },
        "VirtualGoods.createTransaction" when asked[^1].Parameters.GetDictionary("transaction").GetString("transaction_identifier") is { } id => new OrderedMap
        {
            ["player"] = Player(5),
            ["virtual_transaction"] = new OrderedMap
            {
                ["transaction_identifier"] = id,
                ["transaction_verification_signature"] = signatures.OfTransaction(id, [], ["coin", "key"]),
            },
        },
        "InAppPurchase.getTransactionHistory" when Count(method) > 2 => new OrderedMap
        {
            ["player"] = new OrderedMap
            {
                ["transactions"] = new List<object?>
                {
                    new OrderedMap
                    {
                        // The adjustments follow the order of the codes, coin then key, so 0 and
                        // 40 mean 40 of key, and the signature is made for just that.
                        ["transaction_identifier"] = "t1", ["real"] = true, ["processor_sku"] = "sku",
                        ["total_price_amount"] = 6, ["total_price_currency_code"] = "USD",
                        ["occurred_at"] = "2026-01-01T00:00:00Z", ["virtual_currency_adjustments"] = new List<object?> { 0L, 40L },
                        ["transaction_verification_signature"] = signatures.OfTransaction("t1", [AccountAdjustmentRecord.Currency("key", 40)], ["coin", "key"]),
                    },
                },
            },
        },
        _ => null,
    })));

    private OrderedMap Player(long coins) => new()
    {
        ["balance"] = new List<object?> { coins, 0L }, ["balance_signature"] = signatures.OfBalances([coins, 0]),
        ["inventory_signature"] = signatures.OfInventory([]), ["inventory_expiries_signature"] = signatures.OfExpiries([]),
    };
}
