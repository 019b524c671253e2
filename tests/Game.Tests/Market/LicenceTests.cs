/*
 * Checks how goods get their licence: what unlocks them, what the purchase costs, which cards and
 * shelves react and how the market announces it. Each test raises praise, sets the coins and opens
 * a panel, then taps cards as a player would. The tests share one running game, so praise and
 * licences carry over from one to the next. That is why most of them set the coins themselves and
 * close their panel at the end.
 */
namespace Shopvane.MarketTests;

public sealed class LicenceTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const string News = "Market_HUD(Clone)/LevelUp/Board/Licence/Text";

    [Fact]
    public void NewlyLicensedGoodsFillTheEmptyShelfTheyWereBoughtFor()
    {
        var game = started.Play;
        var juice = MarketConfManager.instance!.GetGoodDataById(1001)!;
        SuperMarketMgr.AddPrise(juice.unlockPrise, excuteCallback: true);
        // Exactly the price of the licence, so the zero checked below shows that it was paid for
        // and that filling the shelf cost nothing more.
        HUD.SetCurrency("coin", juice.LicencePrice.Count);
        game.Run(3f);
        // The shelf must be of the juice's kind and hold nothing, because the purchase is expected
        // to fill the very shelf whose restocking led to it.
        var shelf = SuperMarket.Instance!.shelfList.Find(shelf => shelf.Kind == juice.kind && shelf.IsIdleAndEmpty)!;
        shelf.SetRestock();
        game.Run(1f);
        game.Tap("Card(Clone)" + juice.icon);
        game.Run(1f);
        Assert.True(shelf.Sells(juice));
        Assert.Equal(0, InventoryHelper.CountOf("coin"));
        // The panel has to close by itself once the shelf is filled.
        Assert.Null(MarketRestockPanel.Instance.Alive());
        game.WaitFor("Market_HUD(Clone)/LevelUp/Board/Licence");
        Assert.Contains(juice.NameForCureentLanguage(), game.Text(News));
    }

    [Fact]
    public void TheStorehousesListStaysInPlaceWhenItsLastRibbonGoes()
    {
        var game = started.Play;
        SuperMarketMgr.AddPrise(MarketConfManager.instance!.GetGoodDataById(1002)!.unlockPrise, excuteCallback: true);
        game.Run(10f);
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Run(1f);
        var cards = game.Find("StoreHousePanel(Clone)/Goods/List/Cards")!;
        var place = cards.LocalPosition;
        // WaitFor insists on at least one ribbon, so the test can't pass with nothing to hide. The
        // loop then hides them one by one until Find returns none.
        for (var ribbon = game.WaitFor("StoreHousePanel(Clone)/New"); ribbon != null; ribbon = game.Find("StoreHousePanel(Clone)/New"))
            ribbon.Active = false;
        game.Run(1f);
        Assert.Equal(place, cards.LocalPosition);
        game.Tap("StoreHousePanel(Clone)/Close");
    }

    [Fact]
    public void ADoubleClickOnALicenceOrdersNothing()
    {
        var game = started.Play;
        var cola = MarketConfManager.instance!.GetGoodDataById(1002)!;
        SuperMarketMgr.AddPrise(cola.unlockPrise, excuteCallback: true);
        game.Run(10f);
        StoreHouseManager.ShowStoreHousePanel(cola);
        game.Run(1f);
        // Plenty for the licence and an order, so a missing order after the second click can't
        // come from a lack of coins.
        HUD.SetCurrency("coin", 5000);
        var orders = StoreHouseManager.StoreHouseStockList.Count;
        game.Tap("StoreHousePanel(Clone)/Card(Clone)" + cola.icon);
        // The first tap has bought the licence. A second one 0.1 seconds later counts as part of a
        // double click and orders nothing; a third, 0.6 seconds after that, places one order. The
        // goods may be sold in both cases.
        foreach (var (pause, ordered) in ((float, int)[])[(0.1f, 0), (0.6f, 1)])
        {
            game.Run(pause);
            // Taps where the pointer already is, as a real double click does, whatever the card
            // shows by then.
            game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
            Assert.Equal((true, orders + ordered), (cola.MaySell, StoreHouseManager.StoreHouseStockList.Count));
        }
        game.Tap("StoreHousePanel(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void NobodyPaysForIceCreamBeforeThereIsAFreezer()
    {
        var game = started.Play;
        var ice = MarketConfManager.instance!.GetGoodDataById(2000)!;
        SuperMarketMgr.AddPrise(ice.unlockPrise, excuteCallback: true);
        // The coins would suffice, so only the missing freezer can be the reason for the refusal.
        HUD.SetCurrency("coin", ice.LicencePrice.Count);
        game.Run(10f);
        StoreHouseManager.ShowStoreHousePanel(ice);
        game.Run(1f);
        game.Tap("StoreHousePanel(Clone)/Card(Clone)" + ice.icon);
        Assert.False(ice.MaySell);
        game.Tap("StoreHousePanel(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void EveryLockedCardTellsWhatItLacks()
    {
        var game = started.Play;
        StoreHouseManager.ShowStoreHousePanel(null);
        game.Run(3f);
        foreach (var card in StoreHousePanel.instance!.Cards.TakeLast(2))
        {
            // Worked out before the click from the praise that the card needs; the message on
            // screen has to contain the same text.
            var missing = PraiseMarks.Missing(card.cur_conf.unlockPrise);
            card.OnClick();
            game.Run(1.2f);
            Assert.Contains(missing, WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
        }
        game.Tap("StoreHousePanel(Clone)/Close");
        game.Run(1f);
    }

    /// <summary>The farm brings sweetcorn long before the market may order any.</summary>
    [Fact]
    public void LockedGoodsInStockOnlyTellWhenTheyCanBeOrdered()
    {
        var game = started.Play;
        var sweetcorn = MarketConfManager.instance!.GetGoodDataById(5006)!;
        StoreHouseManager.addToStorage(sweetcorn, 4);
        StoreHouseManager.ShowStoreHousePanel(sweetcorn);
        game.Run(1f);
        Assert.NotNull(game.Find($"StoreHousePanel(Clone)/Card(Clone){sweetcorn.icon}/Stock"));
        // The four units in stock are shown although the goods are locked, but the card must not
        // offer to take them.
        Assert.Null(game.Find($"StoreHousePanel(Clone)/Card(Clone){sweetcorn.icon}/Take"));
        game.Tap("StoreHousePanel(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void GoodsThatCannotGetBetterYetLeadToTheirLicence()
    {
        var game = started.Play;
        var tea = MarketConfManager.instance!.GetGoodDataById(1003)!;
        // The needed level is turned into an amount of praise and added in full to what the player
        // has, so the level is reached whatever earlier tests left behind.
        SuperMarketMgr.AddPrise(MarketConfManager.instance.GetPriseDataByPriseLevel(tea.NeededPraise), excuteCallback: true);
        HUD.SetCurrency("coin", tea.LicencePrice.Count);
        game.Run(10f);
        WQUIManager.Instance!.OpenCustomDialog<MarketGoodsUpGradePanel>();
        game.Run(1f);
        var card = SceneObject.FindAll<MarketGoodsUpGradeItem>().First(card => card.lblName.Text == tea.NameForCureentLanguage());
        // Without a licence the upgrade button leads to the storehouse, where the next tap buys
        // it.
        card.OnUpGrade();
        game.Run(1f);
        game.Tap("StoreHousePanel(Clone)/Card(Clone)" + tea.icon);
        game.Run(1f);
        // This is the card found before the purchase, so it must have refreshed itself without the
        // panel being opened again.
        Assert.True(card.upGrade.Active);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        // The shelf holds other goods.
        game.WaitFor(() => game.Find(News)?.ActiveInHierarchy == true && game.Text(News).Contains("storehouse"), "Nothing tells where the tea is", 30f);
    }

    [Fact]
    public void LicencesBoughtInARowAreAllAnnounced()
    {
        var game = started.Play;
        string[] all = ["Rice", "Tea"];
        foreach (var words in all)
            MarketHud.Instance!.TellOfLicence(words);
        // Both messages were handed over at once, and each must appear alone and in full. The
        // second therefore has to wait for the first instead of replacing it.
        foreach (var words in all)
            game.WaitFor(() => game.Find(News)?.ActiveInHierarchy == true && game.Text(News) == words, words + " is not announced", 30f);
    }
}
