using System.Globalization;
using Economy;

namespace Shopvane.EconomyTests;

/// <summary>Checks the exact form of what the economy service sends, expects and signs.</summary>
public sealed class EconomyFormTests : GameTest
{
    private static readonly string[] Codes = ["coin", "key", "star"];

    private readonly Signatures signatures = new("0123456789abcdef");

    [Theory]
    [InlineData("2013-05-01T12:34:56Z", "2013-05-01 12:34:56.000")]
    [InlineData("2013-05-01T12:34:56.789Z", "2013-05-01 12:34:56.078")]
    [InlineData("2013-05-01T12:34:56+02:00", "2013-05-01 12:34:56.000")]
    [InlineData("2013-05-01T12:34:56.789+02:00", "2013-05-01 12:34:56.000")]
    [InlineData(" 2013-05-01 12:34:56 ", "2013-05-01 00:00:00.000")]
    [InlineData("2013-5-1", null)]
    [InlineData("2013-13-01", null)]
    public void DatesAreParsedInSeveralFormatsAndInvalidOnesRejected(string text, string? expected)
    {
        if (expected is null)
            Assert.Throws<FormatException>(() => DateUtils.DateFromISO8601(text));
        else
            Assert.Equal(expected, DateUtils.DateFromISO8601(text).ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture));
    }

    [Theory]
    [InlineData("4.99", "usd", true, "$4.99")]
    [InlineData("4.99", "USD", false, "$5")]
    [InlineData("12345", "INR", true, "Rs. 12,345")]
    [InlineData("1234567", "INR", true, "Rs. 12,34,567")]
    [InlineData("4.99", "XYZ", true, "XYZ 4,99")]
    public void PricesAreFormattedForTheirCurrency(string amount, string currency, bool showDecimal, string expected) =>
        Assert.Equal(expected, PriceText.Of(decimal.Parse(amount, CultureInfo.InvariantCulture), currency, showDecimal, CultureInfo.GetCultureInfo("de-DE")));

    [Fact]
    public void CatalogOverridesReplaceAddAndRemoveItems()
    {
        var catalog = new Catalog([], [], [Of("A"), Of("B"), Of("C"), Of("X", isDeleted: true)], [Of("B", isDeleted: true), Of("D"), Of("A", "new")], []);
        Assert.Equal(["A new", "D ", "C "], catalog.Items.Select(static item => $"{item.Code} {item.Sku}"));
        var next = catalog.Combine(new Catalog([], [], [Of("C", isDeleted: true), Of("E")], [], []));
        Assert.Equal(["A", "B", "E"], next.Items.Select(static item => item.Code));

        static Item Of(string code, string sku = "", bool isDeleted = false) => new() { Code = code, Sku = sku, IsDeleted = isDeleted, IsOriginal = true };
    }

    [Fact]
    public void ShopDataSurvivesSavingAndLoading()
    {
        var shop = ShopData.Empty.With(Json.ReadMap("""
            {
                "virtual_currency_config": {
                    "codes": ["coin", "key"], "singular_names": ["coin", "gem"], "plural_names": ["coins", "gems"], "number_of_virtual_currencies": 2
                },
                "goods": [{ "good_code": "hat", "durable": true }, { "good_code": "old", "deleted_at": "nonsense" }],
                "last_goods_timestamp": "2026-01-02T00:00:00Z",
                "categories": [{ "category_code": "c" }],
                "campaigns": [{ "campaign_code": "sale", "releases_at": "2026-01-01T00:00:00Z", "expires_at": "2026-02-01T00:00:00Z" }],
                "experiments": [{
                    "name": "e", "variants_count": 2, "active_variant_number": 1,
                    "variants": [{ "name": "on", "number": 1 }], "active_variant": { "name": "on", "number": 1 }
                }],
                "original_items": [{
                    "item_code": "i", "processor_sku": "s", "stereotype": "REWARD",
                    "category_code": "c", "campaign_code": "sale", "updated_at": "2026-01-01T00:00:00Z",
                    "unit_price_currency_code": "USD", "unit_price_amount": 4.99, "virtual_prices": [100, 0, 5], "tags": ["t"],
                    "virtual_currency_adjustments": [-20, 15],
                    "good_adjustments": [{ "hat": { "qty": 0, "expiry_seconds": 600 } }, { "cap": -1 }, { "a": 1, "b": 2 }],
                    "good_adjustment_expiries": { "wig": 3600, "no": -1 }, "original_good_adjustments": [{ "cap": 3 }]
                }],
                "last_items_timestamp": "2026-01-03T00:00:00Z"
            }
            """)!);
        var text = Json.Write(shop.ToDictionary("en"));
        var read = ShopData.FromDictionary(Json.ReadMap(text)!, "en");
        Assert.Equal(text, Json.Write(read.ToDictionary("en")));

        var item = read.Catalog.ItemByCode("i")!;
        Assert.Equal((Stereotype.Reward, "sale", 4.99m, 100m), (item.Stereotype, item.Campaign!.Code, item.Price!.Value, item.GetVirtualPrice("coin")!.Value));
        Assert.Equal(
            ["coin -20 0", "key 15 0", "hat 0 600", "cap -1 0", "wig 1 3600"],
            item.Adjustments.Select(static one => $"{one.Code} {one.GetAmountPlusOrMinus()} {one.Duration}"));
        Assert.Equal(3, item.GetOriginalAdjustmentAmount("cap"));
        Assert.Equal("on", read.Catalog.ExperimentByName("e")!.ActiveVariant!.Name);
        Assert.Equal("hat", Assert.Single(read.Goods).Code);
        // After a change of language, the whole catalogue is asked for again.
        Assert.Equal(DateTime.MinValue, ShopData.FromDictionary(Json.ReadMap(text)!, "zh").CatalogTimestamp);
    }

    [Fact]
    public void SignaturesUseTheTextFormatOfTheService()
    {
        AccountAdjustmentRecord[] adjustments =
        [
            AccountAdjustmentRecord.Currency("key", 50), AccountAdjustmentRecord.Good("g1", 2), AccountAdjustmentRecord.Good("g2", 1, 3600),
        ];
        Assert.Equal(signatures.CheckSum("abc---0,50,0---g1,2,g2,3600"), signatures.OfTransaction("abc", adjustments, Codes));
        Assert.Equal(signatures.CheckSum("B,3,a,1,b,2"), signatures.OfInventory(new Dictionary<string, long> { ["b"] = 2, ["a"] = 1, ["B"] = 3 }));
        var expiries = new Dictionary<string, DateTime> { ["hat"] = DateUtils.DateFromISO8601("2026-01-01T10:00:00.500+02:00") };
        Assert.Equal(signatures.CheckSum("hat,2026-01-01T10:00:00Z"), signatures.OfExpiries(expiries));
    }

    [Fact]
    public void AddingATimedItemExtendsItsExpiryOrRestartsAnExpiredOne()
    {
        var account = new PlayerData();
        foreach (var (hoursLater, hoursLeft) in new[] { (0, 1), (0, 2), (3, 1) })
        {
            Now.Advance(hoursLater * 3600);
            account.Adjust([AccountAdjustmentRecord.Good("hat", 1, 3600)]);
            Assert.Equal(Clock.UtcNow.AddHours(hoursLeft), account.InventoryExpiries["hat"]);
        }
    }

    [Fact]
    public void TransactionRequestContainsAllItsChanges()
    {
        var shop = new ShopData(new Catalog(), [.. Codes.Select(static code => new Economy.Currency(code, code, code))], [], GameConfigData.Empty);
        var record = new TransactionRecord
        {
            TransactionIdentifier = "t", Date = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc), Reason = "why",
            ReceiverSnid = Snid.QX, ReceiverQid = "9",
        };
        record.AddAdjustment(AccountAdjustmentRecord.Currency("key", 30));
        record.AddAdjustment(AccountAdjustmentRecord.Currency("key", -100));
        record.AddAdjustment(AccountAdjustmentRecord.Good("key", 1, 60));
        var expected = $$$"""
            {"transaction_identifier":"t","occurred_at":"2026-01-01T00:00:00Z",
            "virtual_currency_adjustments":[0,-70,0],"good_adjustments":[{"key":{"qty":1,"expiry_seconds":60}}],"reason":"why",
            "virtual_transaction_receipt":"{{{signatures.CheckSum("t---2026-01-01T00:00:00Z---0,-70,0---key,60")}}}",
            "receiver_snid":18,"receiver_qid":"9"}
            """.ReplaceLineEndings("");
        Assert.Equal(expected, Json.Write(record.ToRequest(signatures, shop)));
        var saved = Json.Write(record.ToDictionary());
        Assert.Equal(saved, Json.Write(TransactionRecord.FromDictionary(Json.ReadMap(saved)!).ToDictionary()));
    }

    [Fact]
    public void GiftsWithoutAValidSignatureAreIgnored()
    {
        var data = Json.ReadMap("""
            {"player": {"player_messages": {
                "hello": {"type": "SEND_MESSAGE", "title": "Hello", "sending_player_snid": 2},
                "false": {"type": "player_gift", "virtual_currency_adjustments": [1000]},
                "true": {"type": "player_gift", "virtual_currency_adjustments": [5], "transaction_verification_signature": "SIGNATURE"}}}}
            """.Replace("SIGNATURE", signatures.CheckSum("true---5,0,0---")))!;
        Assert.Equal(
            ["hello SendMessage None", "true PlayerGift None"],
            Parser.ParsePlayerMessages(data, Codes, signatures)!.Select(static one => $"{one.Code} {one.Type} {one.SenderSnid}"));
    }

    [Fact]
    public void PaymentPageLoadsTheRightScriptAndAnswersEachCallOnce()
    {
        var page = new Page();
        var configuration = new EconomyConfiguration
        {
            ClientReceiptKey = "", GameId = 77, Snid = Snid.QXLive,
            TestEnvironment = TestEnvironment.Staging, PaymentsTestHost = "https://{GAME_ID}.example/pay",
        };
        var payments = new WebPayments(configuration, page);
        payments.Load();
        var gems = new Item { Code = "13", Adjustments = [AccountAdjustmentRecord.Currency("key", 500)] };
        payments.PerformCheckout(gems, new OrderedMap { ["reference"] = "r" });
        Assert.Equal("https://77.example/pay/javascripts/v_purchase.js", page.Script);
        Assert.Equal(("77", 500, "r"), (page.Request!.AppId, page.Request.Quantity, page.Request.Reference));

        var heard = new List<string>();
        payments.Evaluate("shop", "1 + 1", heard.Add);
        page.Answer!.ReceiveValue("2");
        Frames();
        Assert.True(page.Answer == null);
        Assert.Equal(["2"], heard);
    }

    private sealed class Page : IPaymentPage
    {
        public string? Script { get; private set; }

        public CheckoutRequest? Request { get; private set; }

        public JavascriptEvaluator? Answer { get; private set; }

        public void Load(string scriptAddress) => Script = scriptAddress;

        public void Checkout(CheckoutRequest request) => Request = request;

        public void Evaluate(string objectName, string script, JavascriptEvaluator answer) => Answer = answer;
    }
}
