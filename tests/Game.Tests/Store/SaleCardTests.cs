/*
 * Opens offer cards, buys from them and checks what arrives, what is recorded and whether the
 * offer goes away. The tests share one running game with its design data, so they pay in enough
 * money first, close the dialogs they leave open and put back changed data that others rely on.
 * Taps go by the path of a button below its window's clone. Some tests skip the window and call
 * PackageSale or the tracker directly.
 */
using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>The packages in Mr Finch's shop.</summary>
public sealed class SaleCardTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Theory]
    [InlineData("StarterPack", "Buy", 14)]
    [InlineData("GiftWithGems", "Buy", 19)]
    [InlineData("Sale_Spring", "Cells/Two/Buy", 25)]
    public void BuyingAnOfferDeliversItOnceAndRemovesItFromTheShop(string id, string button, int gems)
    {
        // More than the offers cost, so that a lack of money can't be why a purchase fails.
        PocketMoney.Instance!.PayIn(10_000);
        var (card, held) = (WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>(id)!, InventoryHelper.CountOf("key"));
        MotdMainDialog.OpenCustomMotd(card);
        game.Run(1f);
        // Opening the card starts the countdown, but only for a card that has a time limit.
        Assert.Equal(card.limitedTimeSeconds > 0, card.runtimeLimitedTimeExpiration > 0);
        game.Tap($"{card.prefab}(Clone)/{button}");
        game.Tap("Payment(Clone)/Pay");
        game.Run(2f);
        // The exact sum also catches a second delivery.
        Assert.Equal(held + gems, InventoryHelper.CountOf("key"));
        Assert.Null(game.Find(card.prefab + "(Clone)"));
        // An offer can go in two ways: its cooldown runs, or its own requirements no longer hold.
        // A card without requirements would evaluate to true and so needs the cooldown.
        Assert.True(card.runtimeCooldownExpiration > 0 || !card.customRequirements.EvaluateOrDefault(true), "It is still offered");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheShopsDoorToThePacksDisappearsWithTheLastPack()
    {
        var (news, pack) = (MotdManager.Instance!, WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("StarterPack")!);
        var shop = StorePanel.Open("key")!;
        game.Run(3f);
        news.ActiveCards.Clear();
        // With this pack as the sole active card, the door depends on nothing else.
        news.ActiveCards.Add(pack);
        shop.ChangeTabCurrency(TabType.Gift);
        Assert.True(shop.packsDoor.Active);
        StorePanel.OnPacks();
        game.Run(1f);
        // The list is emptied while the packs' window is open, so the door can only learn of it
        // when that window closes.
        news.ActiveCards.Clear();
        WQUIManager.CloseDialog(SceneObject.FindFirst<MotdMainDialog>()!.Owner);
        game.Run(1f);
        Assert.False(shop.packsDoor.Active);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PushyOffersAppearOnlyWhenTheSettingAllowsThem(bool isPressing)
    {
        JourneySteps.All["level"]("10");
        game.Run(1f);
        // Reaching level 10 may open windows of its own, which would get in the way of the checks
        // below.
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        MarketNpcBuyer? customer = null;
        // The condition also keeps the customer it finds for the steps that follow.
        game.WaitFor(() => (customer = SceneObject.FindAll<MarketNpcBuyer>().FirstOrDefault()) != null, "No customer comes", 60f);
        var config = GlobalConfigSingleton.config;
        (config.npcBubbleShowDelayMin, config.npcBubbleShowDelayMax) = (0, 0);
        IAPManager_New.OffersByChance = isPressing;
        // Puts the whole rate on the last entry, so that chance doesn't decide what the customer
        // carries.
        customer!.itemDooberRate = [0, 0, 0, 0, 0, 0, 1_000_000];
        customer.ShowClickBubble();
        game.WaitFor(() => customer.HasPresent, "The customer carries nothing", 2f);
        customer.OnBubbleClicked();
        game.Run(1f);
        // The customer has a present in both cases. The setting decides whether pressing the
        // bubble opens the window.
        Assert.Equal(isPressing, SceneObject.FindFirst<WelfareDialog>() != null);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        // The offer has an hour left in both cases, so an empty time label below is due to the
        // setting and not to an offer that has run out.
        SuperMarketMgr.Instance.LimitEndTime = WQTime.CurrentUnix() + 3600;
        var offer = MarketGiftManager.GetMarketGiftConf(1)!;
        offer.prev_price = isPressing ? 300 : 0;
        var window = WQUIManager.Instance.OpenCustomDialog<GiftTimeLimit>()!;
        window.Setup(LimitType.A, offer);
        game.Run(1f);
        Assert.Equal((isPressing, isPressing), (window.lblTimeLeft.Text.Length > 0, window.lblPrevPrice.Text.Contains("300", StringComparison.Ordinal)));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>The payment service uses the same number for this package and for some gems.</summary>
    [Fact]
    public void BuyingAnUnlistedPackageIsNotRecordedAsAGemPurchase()
    {
        PocketMoney.Instance!.PayIn(10_000);
        var (tracker, package) = (PlayerPurchaseTracker.Instance!, WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>("starterpack_01")!);
        // Sets a known last gem purchase without adding to the money spent.
        tracker.UpdatePurchaseData("key_02", 0f);
        // The package belongs to the shared design data, so its code is kept and put back after
        // the purchase.
        var code = package.itemCode;
        package.itemCode = "unlisted_13";
        var isPaid = false;
        PackageSale.Buy(package, PackageSale.GoodsOf(package), 0, () => isPaid = true);
        game.Tap("Payment(Clone)/Pay");
        game.WaitFor(() => isPaid, "It is not paid");
        package.itemCode = code;
        // The gem purchase from above must still be the last one of its kind.
        Assert.Equal("key_02", tracker.getLastTransactionItemCode(PurchaseCategory.HardCurrency));
        // The record names the package by its id, although its item code was another one when it
        // was bought.
        Assert.Equal("starterpack_01", tracker.getLastTransactionItemCode(PurchaseCategory.Package));
    }

    /// <summary>
    /// The bonus applies 20 days after the last payment, but not yet after 10 and no longer after
    /// 40.
    /// </summary>
    [Theory]
    [InlineData(10, false)]
    [InlineData(20, true)]
    [InlineData(40, false)]
    public void ReturningBuyersSeeTheBonusGemsOfferOnlyWhileItApplies(int days, bool isTold)
    {
        var tracker = PlayerPurchaseTracker.Instance!;
        // Only the time of the last payment is given, counted back from now.
        tracker.RestoreFromBlobData(Json.ReadMap($$"""{"lastTransactionTimestamp":{{WQTime.CurrentUnix() - days * WQTime.DAY}}}""")!);
        Assert.Equal(isTold, IAPManager.GetCurrentBonusPercent() > 0f);
        // The card has requirements of its own in the design data, which must agree with the bonus
        // that is really paid.
        Assert.Equal(isTold, WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>("GemsForWhoComesBack")!.customRequirements.EvaluateOrDefault(true));
    }

    [Fact]
    public void WhoBuysALookGetsTheCompanionBesideIt()
    {
        PocketMoney.Instance!.PayIn(10_000);
        var face = IconManager.getIconById(20)!;
        // If the companion were already there, the wait below would prove nothing.
        Assert.True(face.pet!.IsLock);
        StorePanel.OnLooks();
        game.Run(1f);
        game.Tap("ReplaceRole(Clone)/Buy");
        game.Tap("Payment(Clone)/Pay");
        game.WaitFor(() => !face.pet.IsLock, "Nobody comes along");

        // Older saved games have the look without the companion.
        face.pet.IsLock = true;
        // Saves the unlocked look with a locked companion. Loading has to notice the mismatch and
        // unlock the companion.
        game.SaveAndRestart();
        game.GoToTheFarm();
        face = IconManager.getIconById(20)!;
        Assert.False(face.pet!.IsLock);
        // Locks the look again, because another test expects face 20 to be for sale.
        face.IsLock = true;
    }

    [Fact]
    public void FacesUnlockedByAVipLevelAreNotForSale()
    {
        Assert.Equal(1, IAPManager_New.LevelWith(IconManager.getIconById(11)!)?.level);
        // Face 11 comes with VIP level 1 and must be missing from this list, even while it is
        // locked.
        Assert.Equal([20], IconManager.getLockRoleList().Select(static face => face.id));
    }
}
