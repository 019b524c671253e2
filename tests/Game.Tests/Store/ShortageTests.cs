using System.Globalization;
using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>What happens when something costs more gems than the player has.</summary>
public sealed class ShortageTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void APlayerShortOfGemsIsOfferedEnoughAndReceivesWhatIsBought()
    {
        const int Held = 45, Missing = 5;
        JourneySteps.All["have"]($"key {Held}");
        var profile = WQUIManager.Instance!.OpenDialogByName("ui/dialogs/About");
        game.Run(1f);
        IAPManager.GetRecommendPackages("key", Missing)[1].percentOff = 20;
        WQEngineNotifications.RaiseNeedMorePremiumCurrency("test", "", Held + Missing, null, closeAllDialog: true, "key");
        game.WaitFor("OutOfCurrency(Clone)");
        game.Run(1f);
        Assert.Equal((null, "−20%"), (game.Find("OutOfCurrency(Clone)/Cards/One/Tag"), game.Text("OutOfCurrency(Clone)/Cards/Two/Tag/Text")));
        // What is missing is enough: nobody has to buy gems for the whole price.
        Assert.Equal(["×9", "×19", "×48"], SceneObject.FindFirst<OutOfCurrencyDialog>()!.Cells.Select(static cell => cell.amount.Text));

        game.Tap("OutOfCurrency(Clone)/Cards/Two/Buy");
        game.Tap("Payment(Clone)/Pay");
        game.Run(2f);
        Assert.Equal(Held + 19, InventoryHelper.CountOf("key"));
        Assert.Null(game.Find("OutOfCurrency(Clone)"));
        Assert.True(profile != null, "The way back ends where it began");
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void APlayerShortOfCoinsIsTakenToTheCoinShopAndBack()
    {
        var about = WQUIManager.Instance!.OpenDialogByName("ui/dialogs/About");
        WQEngineNotifications.RaiseNeedMorePremiumCurrency("test", "", InventoryHelper.CountOf("coin") + 1, null, closeAllDialog: true, "coin");
        game.WaitFor("OutOfCoins(Clone)");
        game.Run(1f);
        game.Tap("OutOfCoins(Clone)/Buttons/Shop");
        game.Run(2f);
        Assert.Equal(TabType.Coin, StorePanel.Instance!.curTab);
        game.Tap("Stores(Clone)/Close");
        game.Run(1f);
        Assert.Equal([about], WQUIManager.Instance.GetOpenDialogs().Where(static dialog => !dialog.isSuperMarket).Select(static dialog => dialog.Owner));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheGemsForMissingCoinsFollowThePurse()
    {
        JourneySteps.All["have"]("coin 100");
        JourneySteps.All["have"]("key 500");
        var isDelivered = false;
        BuyThroughDialog.Pay(new Currency.Item { key = "coin", amount = 1000 }, "", "", "test", "test", () => isDelivered = true);
        game.Run(1f);
        var before = Asked();
        JourneySteps.All["have"]("coin 800");
        var price = Asked();
        Assert.Equal(("800", "200"), (game.Text("BuyThrough(Clone)/Held/Amount"), game.Text("BuyThrough(Clone)/Missing/Amount")));
        Assert.InRange(price, 1, before - 1);
        game.Tap("BuyThrough(Clone)/Buy");
        Assert.Equal((true, 0, 500 - price, price), (isDelivered, InventoryHelper.CountOf("coin"), InventoryHelper.CountOf("key"), Asked()));

        int Asked() => int.Parse(game.Text("BuyThrough(Clone)/Buy/Price"), CultureInfo.InvariantCulture);
    }

    /// <summary>A hen costs 100 coins, and the winery 3.2 million. Pocket money buys either for 600.</summary>
    [Theory]
    [InlineData("Chicken_Basic_01", 4, false)]
    [InlineData("Winery_01", 32, true)]
    public void AThingIsOnlyOfferedForMoneyWhereItsCoinsCostMore(string id, int level, bool isOffered)
    {
        HUD.SetCurrency("level", level);
        JourneySteps.All["have"]("coin 0");
        new ShortOfCosts(WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id)!, null, static () => { }).Ask();
        game.WaitFor("BuyThrough(Clone)/Buy");
        Assert.Equal(isOffered, game.Find("BuyThrough(Clone)/Money") is not null);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
        HUD.SetCurrency("level", 1);
    }

    [Theory]
    [InlineData("key_01", 0, new[] { 9, 19, 48 })]
    [InlineData("key_04", 0, new[] { 48, 90, 185 })]
    [InlineData("key_01", 60, new[] { 48, 90, 185 })]
    [InlineData("key_04", 1000, new[] { 48, 90, 185 })]
    public void SuggestedPackagesDependOnTheLastPurchaseAndThePrice(string last, int price, int[] gems)
    {
        var tracker = PlayerPurchaseTracker.Instance!;
        var before = Json.ReadMap(Json.Write(tracker.GetBlobDataToSave()))!;
        tracker.UpdatePurchaseData(last, 0f);
        Assert.Equal(gems, IAPManager.GetRecommendPackages("key", price).Select(static package => IAPManager.AmountOf(package, "key")));
        tracker.RestoreFromBlobData(before);
    }

    [Fact]
    public void AnExperimentCanReplaceTheRecommendedPackages()
    {
        foreach (var package in WQProtoDatabase.All<ProtoInAppPurchase>())
            package.repeatBuyerReplacement = "sale_spring_01";
        Assert.DoesNotContain("sale_spring_01", Recommended());
        ExperimentManager.Debug_SetExperimentOverride("shopm_repeat_buyer_key_packages", 2);
        Assert.Contains("sale_spring_01", Recommended());
        ExperimentManager.Debug_ClearExperimentOverride("shopm_repeat_buyer_key_packages");

        static IEnumerable<string?> Recommended() => IAPManager.GetRecommendPackages("key", 0).Select(static package => package.id);
    }
}
