/*
 * Plays a small game through sudden ends and bad replies, and checks that money, gems and the
 * catalogue come out right. World is the game, the service and the store at once. Each Play builds
 * a new EconomyManager from the last Saved state; service replies and purchase reports then go
 * through Step, which counts them, saves at even counts and stops at EndsAt. Between saves,
 * changes live only in now, so a cut loses them. Most tests play again without buying, to let the
 * manager recover, before they look at Saved.
 */
using Economy;

namespace Shopvane.EconomyTests;

/// <summary>
/// Interrupts a purchase at every step, and lets every answer go wrong in every way: the player has always paid once and got the goods
/// once, or neither. Money, purchases and goods are in the same save, as in the real game.
/// </summary>
public sealed class EconomyTests : GameTest
{
    private const string Key = "0123456789abcdef";
    /// <summary>
    /// A finished purchase turns 1000 money and 0 gems into 400 and 108: the service grants 90, and
    /// the 18 of the bonus come from the properties passed to Purchase.
    /// </summary>
    private const int Price = 600, Gems = 90 + Bonus, Bonus = 18;

    private readonly PlayerFolder player = new();

    public override void Dispose()
    {
        base.Dispose();
        player.Dispose();
    }

    [Fact]
    public void QuittingAtAnyStepOfAPurchaseChargesAndDeliversOnceOrNotAtAll()
    {
        for (var step = 1; ; step++)
        {
            var world = new World(Paths.Data) { EndsAt = step };
            world.Play(this, buys: true);
            // Steps has to be read now, as the next Play sets it back to 0. Of the two uncut runs
            // that follow, the first recovers and the second would show goods delivered twice.
            var wasCut = world.Steps >= step;
            world.EndsAt = int.MaxValue;
            world.Play(this, buys: false);
            world.Play(this, buys: false);
            Assert.True(
                (world.Saved.Money, world.Saved.Gems) is (1000, 0) or (1000 - Price, Gems),
                $"ended at step {step}: {world.Saved.Money} money, {world.Saved.Gems} gems");
            if (wasCut)
                continue;
            // The run had fewer steps than the limit, so the purchase must be complete and a
            // higher limit can't bring anything new. This is the way out of the endless loop.
            Assert.Equal((1000 - Price, Gems), (world.Saved.Money, world.Saved.Gems));
            Assert.True(step > 8, "hardly anything was tried");
            return;
        }
    }

    [Theory]
    [InlineData("silent", Gems)]
    [InlineData("changed", Gems)]
    [InlineData("refused", 0)]
    public void AFaultyServiceAnswerNeverCostsThePlayerMoneyWithoutGoods(string mood, int expected)
    {
        // Each call goes wrong alone first, then all of them do.
        for (var call = 0; call < 4; call++)
        {
            var world = new World(Paths.Data) { Mood = mood, WrongCall = call };
            world.Play(this, buys: true);
            // A silent or changed service works again in the second run, while a refusal comes
            // back at the same call number, since calls starts at 0 in each Play.
            world.Mood = mood == "refused" ? mood : "";
            world.Play(this, buys: false);
            var isWhole = (world.Saved.Money, world.Saved.Gems) == (1000 - Price, Gems) || (world.Saved.Money, world.Saved.Gems) == (1000, 0);
            Assert.True(isWhole, $"{mood} at call {call}: {world.Saved.Money} money, {world.Saved.Gems} gems");
            // For call 2 the outcome is fixed: after a silent or changed reply the second run
            // delivers all 108 gems, while a refusal ends at 0 gems, which the check above pairs
            // with the full 1000 money.
            if (call == 2)
                Assert.Equal(expected, world.Saved.Gems);
        }
    }

    [Theory]
    [InlineData("Pending", Gems - Bonus)]
    [InlineData("Processed", Gems - Bonus)]
    [InlineData("Finished", 0)]
    [InlineData("Reconciled", 0)]
    public void UnfinishedPurchasesFromOldSavesAreDeliveredAndFinishedOnesAreNot(string status, int expected)
    {
        var old = new OrderedMap
        {
            ["purchases"] = new List<object?>
            {
                new OrderedMap
                {
                    ["transactionIdentifier"] = "t1", ["itemSku"] = "sku.13", ["receiptData"] = "data", ["receiptSignature"] = "signature", ["status"] = status,
                    ["adjustmentRecords"] = new List<object?> { new OrderedMap { ["code"] = "key", ["amount"] = 90, ["currency"] = true, ["duration"] = 0 } },
                },
            },
        };
        // The money is already paid, so 400 stays in each case. Pending and Processed still get 90
        // gems, without a bonus, which the old record lacks; Finished and Reconciled get none,
        // even though the store has the purchase open and reports it again.
        var world = new World(Paths.Data) { Saved = new State(1000 - Price, 0, Json.Write(old), IsOpen: true) };
        world.Play(this, buys: false);
        world.Play(this, buys: false);
        Assert.Equal((1000 - Price, expected, false), (world.Saved.Money, world.Saved.Gems, world.Saved.IsOpen));
    }

    [Fact]
    public void TheSavedCatalogueIsUsedOfflineUnlessItWasTamperedWith()
    {
        var heard = new World(Paths.Data);
        heard.Play(this, buys: false);
        heard.Manager!.Stop();
        var silent = new World(Paths.Data) { Mood = "silent" };
        silent.Play(this, buys: false);
        var offer = silent.Manager!.Catalog.ItemByCode("13")!;
        // The name comes from the kept catalogue, the display prices from the store through
        // UpdateItemPrices.
        Assert.Equal(("90 gems", "6 gold", "8 gold"), (offer.Name, offer.LocalizedPrice!.DisplayPrice, offer.OriginalLocalizedPrice!.DisplayPrice));
        // The shop writes on a thread of its own; stopping it waits for the last write.
        silent.Manager.Stop();
        var file = Path.Combine(Paths.Data, "catalog.economy.db.txt");
        File.WriteAllText(file, File.ReadAllText(file).Replace("90", "99"));
        silent.Play(this, buys: false);
        Assert.Empty(silent.Manager.Catalog.Items);
        Assert.True(File.Exists(file + ".damaged"));
    }

    private record struct State(int Money, int Gems, string Purchases, bool IsOpen, string Properties = "");

    /// <summary>A game with a bank and a shop around the client. It can end at any step, and then goes on from its last save.</summary>
    private sealed class World(string folder) : IEconomyGame, IEconomyService, IStoreFront
    {
        private readonly Signatures signatures = new(Key);
        private State now;
        private IStoreFrontListener listener = null!;
        private int run, calls;

        public State Saved { get; set; } = new(1000, 0, "{}", IsOpen: false);

        public EconomyManager? Manager { get; private set; }

        public string Mood { get; set; } = "";

        /// <summary>The number of the call that goes wrong, or -1 for all.</summary>
        public int WrongCall { get; set; } = -1;

        public int EndsAt { get; set; } = int.MaxValue;

        public int Steps { get; private set; }

        private bool HasEnded => Steps >= EndsAt;

        /// <summary>
        /// Rebuilt from now, so a purchase reported again after a restart still carries its saved
        /// bonus.
        /// </summary>
        private Receipt Receipt => new("t1", "sku.13", "data", "signature") { AdditionalProperties = Json.ReadMap(now.Properties) };

        public void Play(EconomyTests test, bool buys)
        {
            (now, Steps, calls) = (Saved, 0, 0);
            run++;
            Manager = new EconomyManager(new EconomyConfiguration { ClientReceiptKey = Key }, folder, this, this, this);
            Manager.Read(Json.ReadMap(now.Purchases)!);
            Manager.Startup();
            test.Frames(3);
            if (buys)
                Manager.Purchase("13", new OrderedMap { ["bonus"] = Bonus });
            // Each round moves the clock on by 61 seconds, so that delayed work gets its turn. A
            // run that was cut leaves the loop and isn't written, so Saved stays as the steps left
            // it.
            for (var i = 0; i < 5 && !HasEnded; i++)
            {
                test.Frames(10);
                test.Now.Advance(61);
                Manager.Update();
            }
            if (!HasEnded)
                Write();
        }

        public void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer)
        {
            if (method == "Track.logCount")
                return;
            // With WrongCall at -1 this is true for each call, yet under an empty Mood the switch
            // below still gives the normal answer. Tracking calls have returned above and aren't
            // counted.
            var isWrong = WrongCall < 0 || calls++ == WrongCall;
            // Two nested steps give a cut two places to fall within one call. A changed reply
            // turns the 90 of key into 9000, while its signature was made for 90.
            Step(() => Step(() => answer(!isWrong ? Answer(method, parameters) : Mood switch
            {
                "silent" => new EconomyAnswer(null, -1, "timeout"),
                "refused" => new EconomyAnswer(null, EconomyAnswer.RejectedForGood, "no"),
                "changed" => new EconomyAnswer(Json.ReadMap(Json.Write(Answer(method, parameters).Data).Replace("90", "9000"))),
                _ => Answer(method, parameters),
            })));
        }

        public void Startup(IStoreFrontListener storeListener)
        {
            listener = storeListener;
            if (now.IsOpen)
                Step(() => listener.OnPurchaseSuccess(Receipt));
        }

        public void Purchase(Item item, string requestId, OrderedMap? additionalProperties) => Step(() =>
        {
            // The money goes and the purchase opens in one step; the report comes in the next. If
            // a save and a cut fall between them, the player has paid and the manager hasn't
            // heard, so Startup reports the purchase again.
            now = now with { Money = now.Money - Price, IsOpen = true, Properties = Json.Write(additionalProperties) };
            Step(() => listener.OnPurchaseSuccess(Receipt));
        });

        public void UpdateItemPrices(IReadOnlyCollection<string> itemSkus) =>
            listener.OnItemInfo([.. itemSkus.Select(static sku => new StoreItemInfo(sku, null, null, sku == "sku.13" ? "6 gold" : "8 gold"))]);

        public void ClosePurchase(string transactionId) => now = now with { IsOpen = false };

        /// <summary>
        /// Pays back only while the purchase is open: 400 becomes 1000 once, and a second call adds
        /// nothing.
        /// </summary>
        public void RefundPurchase(string transactionId) => now = now with { Money = now.Money + (now.IsOpen ? Price : 0), IsOpen = false };

        public bool HandlePurchase(TransactionRecord purchase)
        {
            var bonus = ((RealMoneyPurchase)purchase.Purchase!).XData.OptInt("bonus", 0);
            now = now with { Gems = now.Gems + (int)purchase.AdjustmentRecords.Single().Amount + bonus };
            return true;
        }

        /// <summary>
        /// The save and the news of it are two steps, so a cut can fall where the goods are saved
        /// but the manager was never told; it must not deliver them again after the restart.
        /// </summary>
        public void Save(Action saved) => Step(() =>
        {
            Write();
            Step(saved);
        });

        public void OnPurchasePaid(string itemSku) { }

        public void OnPurchaseCancel(string itemSku) { }

        public void OnPurchaseError(string itemSku, EconomyErrorCode errorCode) { }

        public void OnPurchaseWarning(string itemSku) { }

        public void OnCatalogChanged() { }

        public void OnChanged() { }

        public void RestorePurchases() { }

        /// <summary>
        /// The game's state and the manager's records are taken at the same moment, so a save shows
        /// both as they stood together.
        /// </summary>
        private void Write() => Saved = now with { Purchases = Json.Write(Manager!.Write()) };

        /// <summary>Runs one step of the game. Every second step also saves, even if the game ends there.</summary>
        private void Step(Action next)
        {
            // Posted work can outlast its Play, so it remembers its run and is dropped once
            // another has begun. Reaching EndsAt drops the action but not the save: with EndsAt 4,
            // step 4 still writes and its action is lost; with 3, step 3 does neither.
            var own = run;
            App.Post(() =>
            {
                if (own != run || HasEnded)
                    return;
                Steps++;
                if (Steps % 2 == 0)
                    Write();
                if (!HasEnded)
                    next();
            });
        }

        private EconomyAnswer Answer(string method, OrderedMap parameters) => new(Json.ReadMap(Json.Write(method switch
        {
            "VirtualGoods.getStartupData" => new OrderedMap
            {
                ["game_config"] = new OrderedMap(), ["game_config_signature"] = signatures.OfConfiguration([]),
                ["virtual_currency_config"] = new OrderedMap
                {
                    ["codes"] = new List<object?> { "coin", "key" }, ["number_of_virtual_currencies"] = 2,
                    ["singular_names"] = new List<object?> { "coin", "gem" }, ["plural_names"] = new List<object?> { "coins", "gems" },
                },
                ["last_items_timestamp"] = "2026-01-01T00:00:00Z",
                ["original_items"] = new List<object?>
                {
                    new OrderedMap
                    {
                        // The two SKUs must differ, since UpdateItemPrices gives the lower price
                        // to sku.13 alone.
                        ["item_code"] = "13", ["processor_sku"] = "sku.13", ["name"] = "90 gems", ["real_purchase_available"] = true,
                        ["unit_price_currency_code"] = "USD", ["unit_price_amount"] = 6.0,
                        ["localized_unit_price_currency_code"] = "USD", ["localized_unit_price_amount"] = 6.0,
                        ["original_processor_sku"] = "sku.13.full",
                        ["original_localized_unit_price_currency_code"] = "USD", ["original_localized_unit_price_amount"] = 8.0,
                    },
                },
            },
            "InAppPurchase.handle" => new OrderedMap
            {
                ["transaction"] = new OrderedMap
                {
                    ["transaction_identifier"] = "t1", ["virtual_currency_adjustments"] = new List<object?> { 0L, (long)Gems - Bonus },
                    ["transaction_verification_signature"] =
                        signatures.OfTransaction("t1", [AccountAdjustmentRecord.Currency("key", Gems - Bonus)], ["coin", "key"]),
                },
            },
            _ => [],
        })));
    }
}
