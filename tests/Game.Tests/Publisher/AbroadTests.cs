/*
 * Runs the overseas edition against a recording service that stores the callbacks the game hands
 * it, so a test decides when, how often and with what outcome each is answered. The constructor
 * installs that service before it switches the edition, and Dispose undoes both, because the
 * started game is shared by the tests of the class. A test makes the game call the service, such
 * as for a film or a charge, then invokes the stored delegate and compares counters, stock or the
 * report lines in Told.
 */
using Shopvane.LocalServices;

namespace Shopvane.PublisherTests;

/// <summary>The other publisher's edition: films, payments and codes are handled differently there, and each is answered once.</summary>
public sealed class AbroadTests : IClassFixture<StartedGame>, IDisposable
{
    private readonly GameDriver game;
    /// <summary>
    /// The initializer runs before the constructor body replaces GameCenter.Overseas, so this holds
    /// the service the game had before the test.
    /// </summary>
    private readonly IOverseasSdk own = GameCenter.Overseas!;
    private readonly Service service = new();

    public AbroadTests(StartedGame started)
    {
        game = started.Play;
        GameCenter.Overseas = service;
        GameCenter.Instance!.ChooseEdition(isAbroad: true);
    }

    public void Dispose()
    {
        GameCenter.Overseas = own;
        GameCenter.Instance!.ChooseEdition(isAbroad: false);
    }

    [Theory]
    [InlineData("OnSuccess", "1", true)]
    [InlineData("OnVIPSkip", "1", true)]
    [InlineData("OnSuccess", "0", false)]
    [InlineData("OnSkip", "1", false)]
    [InlineData("OnCD", "1_30", false)]
    public void AFilmPaysOnceAndOnlyWhenItCountsAsWatched(string outcome, string detail, bool pays)
    {
        // The day's film count carries over from one case to the next in the shared game, so it is
        // compared with its value before the film.
        var (paid, seen) = (0, QRNSDKAssist.todayPlayVideoCount);
        QRNSDKAssist.ShowCommonDomobVideo(QRNSDKAssist.SpeedUp, () => paid++, "");
        service.Film!(outcome, detail);
        // A second answer to the same film must change nothing. After a paid outcome it would pay
        // twice, and after "OnSkip" it would pay for a film that had already ended without a
        // reward.
        service.Film("OnSuccess", "1");
        Assert.Equal((pays ? 1 : 0, seen + (pays ? 1 : 0)), (paid, QRNSDKAssist.todayPlayVideoCount));
        Assert.False(QRNSDKAssist.HasPosVideo(QRNSDKAssist.CustomerGift));
    }

    [Fact]
    public void APaymentDeliversOnceAndAFailedOneCanBeRetried()
    {
        var delivered = 0;
        PaymentSDK.doCharge(14, 0, "Gems", () => delivered++);
        Assert.Equal("14", Json.ReadMap(service.Bill!)!["cId"]);
        // The failure has to release the charge, or the next doCharge could not start it again. Of
        // the two successes that follow, the second must not deliver.
        service.Paid!(false, "{}");
        PaymentSDK.doCharge(14, 0, "Gems", () => delivered++);
        service.Paid(true, "");
        service.Paid(true, "");
        Assert.Equal((1, -1), (delivered, PaymentSDK.curPayId));
    }

    [Fact]
    public void SpendingAndPaymentsAreReportedInThePublishersFormat()
    {
        // No test step has run yet, so this first report was caused by the constructor's switch to
        // the overseas edition.
        Assert.StartsWith("1: DeathScore -1, DeathDistance -1, DeathRoadName ", service.Told[0]);
        Assert.EndsWith("DeathRevieveCount -1, DeathCoinCollection 0, DeathGameTime 0, DeathResult -100", service.Told[0]);
        // Empties the list so that the next report is at index 0.
        service.Told.Clear();
        GameCenter.SendConsumeTypeLog(114, 0, 50, 7, -9999);
        PaymentSDK.doCharge(14, 48, "Gems", static () => { });
        service.Paid!(true, "");
        // The caller's text is not passed on. The last assertion expects the level and the number
        // of charges as JSON in its place, and the rank's name with "AF_" before it.
        GameCenter.SetRanksT(RankType.MARKETSELL, 1200f, 0f, "the caller's own");
        var (level, market, paid) = (WQLevelManager.CurLevel, SuperMarketMgr.Instance.curPriseLevel, PayConstant.getPayPointPrice(14) / 100f);
        Assert.Equal(
            $"2: ConsumeHeroId 1_0, ConsumeCardNum 0, ConsumeItemId 0, ConsumeDistance {level}, ConsumeDiamondNum 50, ConsumePath -9999, "
            + $"ConsumeMaxLevel {level}",
            service.Told[0]);
        // The charge may be reported among other lines, so its position is left open. Path 48 is
        // the second argument of doCharge, and the money is the price divided by 100.
        Assert.Contains(
            $"3: ChargeId 14, ChargeHeroId 1_-1, ChargeMoney {paid}, ChargeLevel {level}, ChargePath 48, ChargeMaxLevel {level}", service.Told);
        Assert.Equal($$"""AF_MARKETSELL 1200 {"level":"{{market}}","charge":"{{IAPManager_New.RechargeCount}}"}""", service.Told[^1]);
    }

    [Fact]
    public void AGiftCodeIsPaidOnceAndOnlyIfThePlayerEnteredOne()
    {
        const string Gifts = """{"status":"1","data":["0_6_150"]}""";
        var (seeds, answers) = (InventoryHelper.CountOf("speedseed"), new List<bool>());
        // No code has been entered yet, so these gifts must be dropped. If they were paid, the
        // stock at the end would be 300 above seeds instead of 150.
        service.Tell!("onGotCDKey", Gifts);
        GameCenter.ExchangeCDKey("A", answers.Add);
        // A status of "0" refuses code A although the answer lists gifts, which gives the first
        // false. Code B stays unanswered until its time runs out, which gives the second.
        service.Tell("onGotCDKey", """{"status":"0","data":["0_6_150"]}""");
        GameCenter.ExchangeCDKey("B", answers.Add);
        // By now the player has been told that the code failed. Its gifts still come, once.
        game.Run(16f);
        // The first of these answers pays the 150 for code B and thereby uses it up, so the second
        // finds no code that waits.
        service.Tell("onGotCDKey", Gifts);
        service.Tell("onGotCDKey", Gifts);
        game.Run(4f);
        Assert.Equal([false, false], answers);
        Assert.Equal(seeds + 150, InventoryHelper.CountOf("speedseed"));
    }

    [Fact]
    public void TheFairShowsAdvertisedGamesOnlyIfAdvertisingIsAllowed()
    {
        GameCenter.Overseas = own;
        // Joins the ids of the cards in the order shown: "13" means card 1 and then card 3,
        // although the text asks for 3 first. A 0 in the text leaves no such card, not even the 1
        // of "1_0".
        static string Cards(string wanted) => string.Concat(Games.Open(wanted).Select(static game => game.id));
        Assert.Equal(("13", "", ""), (Cards("3_1"), Cards("0"), Cards("1_0")));
        AdManager.Wanted = true;
        // With advertising allowed, card 5 joins at the end, even where the 0 has removed the
        // others.
        Assert.Equal(("135", "5"), (Cards("3_1_9"), Cards("0")));
        PromotionManager.Instance!.LoadData();
        // Without a window, no picture can be read. The fair then shows nothing instead of an empty frame.
        game.Run(2f);
        Assert.Null(PromotionManager.Instance.GetPromontion(PromotionType.ICON, hasDetail: false));
        AdManager.Wanted = null;
    }

    [Fact]
    public void TheSettingsOfferNoReminders()
    {
        game.Tap("Settings");
        // Waits for a part that the window does have, so that the missing reminders cannot be
        // mistaken for a window that is still being built.
        game.WaitFor("GameSettings(Clone)/Signs");
        Assert.Null(game.Find("GameSettings(Clone)/Reminders"));
        game.Tap("GameSettings(Clone)/Close");
        game.Run(1f);
    }

    /// <summary>
    /// Members of IOverseasSdk that are not written here fall back on the interface's default
    /// implementations.
    /// </summary>
    private sealed class Service : IOverseasSdk
    {
        public readonly List<string> Told = [];
        /// <summary>
        /// Each holds the delegate of the latest call and is null until the game has made one, so a
        /// test must trigger the call before it answers.
        /// </summary>
        public Action<string, string>? Film, Tell;
        public Action<bool, string>? Paid;
        public string? Bill;

        public string getUid() => "300000001";

        public void initAPI(bool isHorizontal, Func<string, string> question, Action<string, string> message) => Tell = message;

        public bool hasAdType(int type) => type == 1;

        public string getVideoPosInfo() => "[-6]";

        public void ShowWithCallbackName(int position, Action<string, string> answer) => Film = answer;

        public void sendLog(int logType, params (string Name, object Value)[] fields) =>
            Told.Add($"{logType}: {string.Join(", ", fields.Select(static field => $"{field.Name} {field.Value}"))}");

        public void setRanksT(string rank_type, float score, float score_ext, string rules, Action<string> answer) =>
            Told.Add($"{rank_type} {score} {rules}");

        public void Buy(string charge, bool isMonthly, Action<bool, string> answer) => (Bill, Paid) = (charge, answer);
    }
}
