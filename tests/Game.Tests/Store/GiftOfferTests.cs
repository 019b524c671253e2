/*
 * Feeds package rules to the game as the server would, then opens or draws packages and checks
 * which are offered. Publish replaces the rules, Opens asks for a package at a place and closes
 * everything again, and AutoBox.Draw does the same for windows that may carry an offer. The rules
 * and daily counts live in the shared game, so tests that publish rules end with an empty set. The
 * month card and the player's purse are tested in the same way.
 */
using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>Where and how often packages are offered. The server decides.</summary>
public sealed class GiftOfferTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Hamper = 3, InGame = 47, InShop = 48;

    private readonly GameDriver game = started.Play;

    [Fact]
    public void APackageIsShownOnlyAsOftenPerDayAsItsPlaceAllows()
    {
        // The first two entries are incomplete and must be skipped. 3_47_100_2 allows package 3 at
        // place 47 twice a day; with the uncounted first showing that makes three, and the fourth
        // is refused. The month card has its own rule and its own count.
        Publish("nonsense,3_47,3_47_100_2,6_47_100_2");
        // On the first day, the first showing isn't counted.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Opens(InGame)));
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Opens(InGame, MonthCard.Gift)));
        // No rule names this place, so nothing limits it.
        Assert.True(Opens(InShop));
        game.Skip(86_400);
        Assert.True(Opens(InGame));
        Publish("");
        Assert.True(Opens(InGame));
    }

    [Fact]
    public void AWindowOffersAPackageOnlyAsOftenAsItsRuleAllows()
    {
        // The second number is the window and the last the limit: window 3 gets one offer, then
        // null. Window 4 gets none despite a limit of 9, as its third number is 0, and window 5
        // has no rule.
        Publish("2_3_100_1,1_4_0_9");
        Assert.Equal([3, null], [AutoBox.Draw(3), AutoBox.Draw(3)]);
        Assert.Null(AutoBox.Draw(4));
        Assert.Null(AutoBox.Draw(5));
        // The last box has no package, but still uses up an offer.
        Publish("6_3_100_1");
        Assert.Null(AutoBox.Draw(3));
        // The key is made of box 6 and window 3, and the draw is counted although it gave nothing.
        Assert.Equal(1, Prefs.GetInt("AutoBoxGift63"));
        Publish("");
    }

    [Fact]
    public void WithoutAWaitingGiftTheWholeMonthCardIsOffered()
    {
        Assert.NotNull(IAPManager_New.OpenGiftDialog(MonthCard.Gift, InGame)?.Get<MarketGiftPanel>());
        game.Run(0.5f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void OnItsLastDayTheMonthCardPromisesNothingForTomorrow()
    {
        var card = MarketGiftManager.GetMarketGiftConfByType(MarketGiftType.Xianjin)!;
        card.Begin();
        // An end date of tomorrow makes today the last day with a gift.
        Prefs.SetString("MonthCard_LeftDay_End" + card.id, $"{WQTime.getServerTime().AddDays(1):yyyy-MM-dd}");
        MarketGiftManager.OpenMarketGift(MarketGiftType.Xianjin);
        game.Run(1f);
        Assert.Equal(GameText.Of("gift_month_end"), game.Text("MonthGift(Clone)/Running/More"));
        game.Tap("MonthGift(Clone)/Collect");
        game.Run(1f);
        Assert.Equal(GameText.Of("gift_last"), game.Text("MonthGift(Clone)/Tomorrow"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        Prefs.DeleteKey("MonthCard_LeftDay_End" + card.id);
    }

    [Fact]
    public void PackagesAreOfferedUnaskedOnlyToPlayersWhoCanAffordThem()
    {
        JourneySteps.All["level"]("10");
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // Tests start as if today's offer had already been shown.
        Prefs.SetString("FirstLoginData_Day", "2026-01-01");
        IAPManager_New.OffersByChance = true;
        Publish("3_47_100_9");
        var purse = PocketMoney.Instance!;
        // Paying back the negative of what is held empties the purse. The rule stays the same for
        // both offers, so the money alone decides.
        purse.PayBack(-purse.Held);
        Assert.Null(IAPManager_New.OfferNow(Hamper));
        purse.PayIn(10_000);
        Assert.NotNull(IAPManager_New.OfferNow(Hamper));
        Publish("");
    }

    /// <summary>
    /// Takes the path of a server answer, with the general switch on.
    /// </summary>
    private static void Publish(string rules) => GameCenter.Instance!.Read(new OrderedMap { ["ShowGiftsbox"] = rules, ["GeneralControl"] = "1" });

    private bool Opens(int place, int gift = Hamper)
    {
        var dialog = IAPManager_New.OpenGiftDialog(gift, place);
        game.Run(0.5f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        return dialog != null;
    }
}
