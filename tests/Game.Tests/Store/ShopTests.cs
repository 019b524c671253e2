/*
 * Buys through the shop, its bills and the reward windows of a running game, and compares what is
 * shown with what arrives in the inventory. A purchase goes from a card, sometimes through a
 * package window, to the bill on top, and delivery follows some frames after OnPay. That is why
 * the tests let the game run between steps. They share one game, so tests that raise the level set
 * it back to 1 and windows are closed at the end, as left-over ones would be taken for the topmost
 * dialog.
 */
using QX.Vdk.VLocalization;

namespace Shopvane.StoreTests;

/// <summary>Mr Finch hands over goods once they are paid, and everything paid counts towards the VIP level.</summary>
public sealed class ShopTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// The first and last numbers are rows for FindCell. Gems is what the card in row 6 delivers.
    /// </summary>
    private const int SmallestGems = 6, Gems = 9, FirstPurchaseRow = 1;

    private readonly GameDriver game = started.Play;

    [Fact]
    public void PaidGoodsAreDeliveredAndRaiseTheVipLevel()
    {
        var (gems, barn) = (InventoryHelper.CountOf("key"), FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn));
        // The limit over all storage is noted separately, because the VIP level's extra room in
        // the barn must not change it.
        var asked = FarmStorageManager.CurrentItemLimit(FarmStorageType.All);
        var shop = StorePanel.Open("key")!;
        game.Run(3f);
        var card = shop.FindCell(SmallestGems)!.Get<shopItemGrid>()!;

        card.OnClickBuy();
        game.Run(0.5f);
        // Closes the bill without paying, after which neither gems nor VIP progress may appear.
        WQUIManager.CloseDialog(Bill().Owner);
        game.Run(1f);
        Assert.Equal((gems, 0), (InventoryHelper.CountOf("key"), IAPManager_New.CurVipLevel));

        card.OnClickBuy();
        game.Run(0.5f);
        Bill().OnPay();
        game.Run(1f);
        // The card costs 60 from the purse, which counts as 6 towards the VIP level and towards
        // today's sum.
        Assert.Equal((gems + Gems, 6, 6), (InventoryHelper.CountOf("key"), IAPManager_New.RechargeCount, IAPManager_New.GetDayCharge()));
        // A total of 6 is enough for VIP level 1, which adds 10 to the barn.
        Assert.Equal((1, barn + 10), (IAPManager_New.CurVipLevel, FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn)));
        // The larger barn doesn't make the wholesaler ask for more.
        Assert.Equal(asked, FarmStorageManager.CurrentItemLimit(FarmStorageType.All));
        Assert.False(IAPManager_New.FaceOf(IAPManager_New.CurVip)!.IsLock);

        // The first purchase has a package of its own, which is only there once.
        shop.FindCell(FirstPurchaseRow)!.Get<shopItemGrid>()!.OnClickBuy();
        game.Run(0.5f);
        // This card leads to a window with its contents first, and the bill comes after that.
        Dialog<GiftPackageDialog_Small>().OnBuy();
        game.Run(0.5f);
        Bill().OnPay();
        game.Run(1f);
        Assert.Null(shop.FindCell(FirstPurchaseRow));

        // The plus button of a counter opens another page of the same shop.
        Assert.Same(shop, StorePanel.Open("coin"));
        // The gem card is gone from the coin page, so the page really changed although the shop is
        // the same object.
        Assert.Null(shop.FindCell(SmallestGems));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>On his tour and when he is pressed, he talks about each of his goods. Left alone, he and his parrot tell all their stories.</summary>
    [Fact]
    public void MrFinchPresentsAllHisGoodsAndTellsAllHisStories()
    {
        // A set, so that a cue heard twice counts once.
        var heard = new HashSet<string>();
        // Listens before the shop opens, so that no early cue is missed. The same local function
        // is removed at the end.
        WQEngineNotifications.Sound += Hear;
        LocalServices.JourneySteps.For(game)["settle"]("");
        var shop = StorePanel.Open("key")!;
        // He is pressed before his goods are set out.
        shop.GetInChildren<IntroduceGoodsTutorial>()!.OnSpeakBtnClick();
        game.Run(3f);
        shop.OnTour();
        game.Run(30f);
        // Ten presses for five goods leave room for repeats, which the set ignores.
        for (var i = 0; i < 10; i++)
        {
            shop.GetInChildren<IntroduceGoodsTutorial>()!.OnSpeakBtnClick();
            game.Run(3f);
        }
        Assert.Equal(5, heard.Count(static cue => cue.StartsWith("ShopGoods", StringComparison.Ordinal)));
        // Waits at most 1200 times 2 seconds, which is 40 minutes of play, and stops as soon as 20
        // different stories were heard.
        for (var i = 0; i < 1200 && heard.Count(static cue => cue.StartsWith("ShopStory", StringComparison.Ordinal)) < 20; i++)
            game.Run(2f);
        // A cue without a sound in the design data would be silent in the game.
        Assert.All(heard, static cue => Assert.NotNull(WQProtoDatabase.GetDataByTypeAndId<ProtoSound>(cue)));
        Assert.Equal(20, heard.Count(static cue => cue.StartsWith("ShopStory", StringComparison.Ordinal)));
        WQEngineNotifications.Sound -= Hear;
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        void Hear(string cue) => heard.Add(cue);
    }

    /// <summary>The card, the bill and the purse show the same amount, and buying gems instead would not have brought more.</summary>
    [Fact]
    public void ACoinPackHoldsMoreWhenAGemIsWorthMoreCoins()
    {
        const int SmallestCoins = 21;
        // At level 30 a gem is worth more coins than at level 1, so the pack has to grow.
        HUD.SetCurrency("level", 30);
        StorePanel.Open("key");
        game.Run(3f);
        StorePanel.Open("coin");
        game.Run(0.5f);
        var card = StorePanel.Instance!.FindCell(SmallestCoins)!.Get<shopItemGrid>()!;
        // What the 9 gems of the smallest gem pack are worth in coins at this level.
        var worth = Gems * WQProtoDatabase.GetProtoLevelForLevel(30)!.coinsPerCrown;
        var coins = InventoryHelper.CountOf("coin");
        card.OnClickBuy();
        game.Run(0.5f);
        // Joins the bill's labels, because the amount may stand in any of them.
        Assert.Contains(card.itemName.Text, Bill().Owner.GetAllInChildren<Label>().Select(static label => label.Text).Aggregate(static (a, b) => a + b));
        Bill().OnPay();
        game.Run(3f);
        // Takes the amount from the inventory, so that the labels are checked against what really
        // came.
        var bought = InventoryHelper.CountOf("coin") - coins;
        // The pack may be rounded down by up to 1000 coins, but not hold more than the gems are
        // worth.
        Assert.InRange(bought, worth - 1000, worth);
        Assert.Equal(LocaleFormatter.formatNumber(bought), card.itemName.Text);

        // The welfare window sells coins for the same price, too.
        var pack = WelfareGiftManager.GetGiftByType(WelfareGiftType.Jinbi);
        pack.Buy(pack.Offer, "", static () => { });
        game.Run(0.5f);
        Bill().OnPay();
        game.Run(3f);
        // The second purchase must bring exactly as much as the first.
        Assert.Equal(coins + 2 * bought, InventoryHelper.CountOf("coin"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        HUD.SetCurrency("level", 1);
    }

    [Fact]
    public void TheNewcomersPackPromisesNoStarWhoComesAlready()
    {
        var promise = Read();
        // Once this star is unlocked, the pack has to promise something else.
        MarketStarNpcManager.setNpcUnlock(1);
        Assert.NotEqual(promise, Read());

        // Opens the window anew for each reading, so that its text is made for the current state.
        string Read()
        {
            WQUIManager.Instance!.OpenCustomDialog<WelfareDialog>();
            game.Tap("Welfare(Clone)/Tabs/New");
            var text = SceneObject.FindFirst<FreshManPage>()!.textLabel.Text;
            WQUIManager.Instance.CloseAllDialogs(immediately: true);
            game.Run(1f);
            return text;
        }
    }

    [Fact]
    public void TheDaysLastFilmTakesItsCardAway()
    {
        // The test before may have closed the shop in this frame.
        game.Run(1f);
        var shop = StorePanel.Open("key")!;
        game.Run(3f);
        // There are three films a day. The card must still be there before each of them and be
        // gone after the third.
        for (var left = 3; left > 0; left--)
        {
            Film()!.OnClickBuy();
            // The film's whole length and 2 seconds more, in which the card can be updated.
            game.Run(VideoScreen.Seconds + 2f);
        }
        Assert.Null(Film());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // Searches again at each call, because the card found before may have been removed. Gives
        // null when there is no film card.
        shopItemGrid? Film() => shop.amounts.Owner.GetAllInChildren<shopItemGrid>().Find(static card => card.Row.type == StoreCurrency.Film);
    }

    [Fact]
    public void APackageHoldsMoreCoinsAtAHigherLevel()
    {
        const int Package = 2;
        // Expects level 1, which is why the tests that raise the level set it back.
        Assert.Equal([("coin", 600), ("key", 19)], Goods());
        HUD.SetCurrency("level", 20);
        Assert.Equal([("coin", 4000), ("key", 19)], Goods());
        HUD.SetCurrency("level", 1);

        // Asks for the package at each call, so that its coins fit the current level. The gems
        // stay at 19.
        static IEnumerable<(string, int)> Goods() => IAPManager_New.GetGift(Package)!.items.Select(static item => (item.key, item.amount));
    }

    [Fact]
    public void TheLeastCoinsInATreasureAreWorthAGem()
    {
        HUD.SetCurrency("level", 30);
        // The draws happen once, when Min goes through the query, and the level is already 30 by
        // then. Prizes other than coins are left out.
        var coins = Enumerable.Range(0, 100).Select(static _ => Award.Draw()).Where(static prize => prize.key == InventoryHelper.SoftCurrency);
        // The smallest of the coin prizes must be worth between 1 and 5 gems.
        Assert.InRange(coins.Min(static prize => prize.amount), WQLevelManager.CoinsPerGem, 5 * WQLevelManager.CoinsPerGem);
        HUD.SetCurrency("level", 1);
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(30, 3900)]
    public void TheGiftForGoingOnlineShowsWhatItPays(int level, int coins)
    {
        HUD.SetCurrency("level", level);
        // Forgets that the gift was received, or the second level could not receive it again.
        Prefs.DeleteKey("receiveOnlineGift");
        var paid = 0;
        var gift = WQUIManager.Instance!.OpenCustomDialog<OnlineGiftDialog>()!;
        game.Run(1f);
        Assert.Equal("×" + LocaleFormatter.formatNumber(coins), gift.amountLabel.Text);
        // Customers pay meanwhile, too.
        WQEngineNotifications.InventoryCurrencyChangedEvent += Count;
        gift.OnReceive();
        game.Run(4f);
        WQEngineNotifications.InventoryCurrencyChangedEvent -= Count;
        Assert.Equal(coins, paid);
        HUD.SetCurrency("level", 1);

        // Adds up only what is paid for this reason, so customers' money doesn't disturb the sum
        // and a gift paid in portions still counts in full.
        void Count(string reason, string item, int amount) => paid += reason == "OnlineGift" ? amount : 0;
    }

    [Fact]
    public void WhoHasThePraiseFundHearsWhichPraiseIsStillMissing()
    {
        // Makes the game take the fund as bought without a purchase.
        Prefs.SetString("MonthCard_LeftDay_End" + WelfareGiftManager.GetGiftByType(WelfareGiftType.Chengzhang).id, "2026-01-01");
        WQUIManager.Instance!.OpenCustomDialog<WelfareDialog>();
        game.Run(1f);
        game.Tap("Welfare(Clone)/Tabs/Fund");
        game.Run(1f);
        // Clears older messages, so that the one read below comes from collecting.
        WQToaster.DismissAllToasters();
        SceneObject.FindAll<WelfareGrowUpDialog>()[^1].OnCollect();
        Assert.Equal("Praise level 20", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void RewardsThatComeTogetherShareAWindow()
    {
        const string Milk = "1000", Bread = "1001";
        MarketRewardsManager.ShowRewards([new(Milk, 30)]);
        MarketRewardsManager.ShowRewards([new(Bread, 40)]);
        MarketRewardsManager.ShowRewards([new(Milk, 30)]);
        // Three calls must end in one window. The two lots of milk become 60, and the bread waits
        // behind them.
        var window = Assert.Single(SceneObject.FindAll<EarnRewards>());
        Assert.Equal("×60", window.lblCount.Text);
        // Takes the milk, after which the same window goes on with the bread.
        window.OnEarn();
        Assert.Equal("×40", window.lblCount.Text);
        window.OnEarn();
        // This window is already closing, so new rewards get another one.
        MarketRewardsManager.ShowRewards([new(Milk, 5)]);
        // The closing window may still be found beside the new one, so one match among them is
        // enough.
        Assert.Contains(SceneObject.FindAll<EarnRewards>(), static other => other.lblCount.Text == "×5");
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>
    /// The second level begins at exactly 40: 39 still gives 1. Spending nothing gives 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(39, 1)]
    [InlineData(40, 2)]
    [InlineData(10_000, 10)]
    public void TheVipLevelDependsOnTheTotalSpent(int money, int level) => Assert.Equal(level, IAPManager_New.CurVipForRecharge(money));

    /// <summary>
    /// A fifth more would be 30 for 25 and 60 for 50, but 31 and 61 are expected. For 5, 100, 250
    /// and 1000 it is exactly a fifth.
    /// </summary>
    [Theory]
    [InlineData(5, 6)]
    [InlineData(25, 31)]
    [InlineData(50, 61)]
    [InlineData(100, 120)]
    [InlineData(250, 300)]
    [InlineData(1000, 1200)]
    public void SpecialCustomersGetAboutAFifthMore(int amount, int more) => Assert.Equal(more, SpecialUserGiftManager.More(amount));

    private PaymentDialog Bill()
    {
        // A bill opens some frames after the press, so this runs the game until it is on top. Some
        // dialog must be open already, because the index fails on an empty list.
        game.WaitFor(static () => WQUIManager.Instance!.GetOpenDialogs()[^1].Get<PaymentDialog>() != null, "No bill comes");
        return Dialog<PaymentDialog>();
    }

    /// <summary>
    /// Looks at the topmost dialog alone and doesn't wait. A caller must know that the window it
    /// asks for has opened.
    /// </summary>
    private static T Dialog<T>() where T : Component => WQUIManager.Instance!.GetOpenDialogs()[^1].Get<T>()!;
}
