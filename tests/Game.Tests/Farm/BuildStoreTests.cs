/*
 * Plays through the store on the farm as a player would: opening it, taking things out, placing,
 * paying, cancelling and selling. All tests share one StartedGame, so level, coins and buildings
 * carry over from one to the next; a test therefore sets what it needs, compares with counts taken
 * beforehand, and leaves the store closed and changed settings restored. Most go through Take,
 * which opens the store at an item, finds its card with Card and waits until the item is in the
 * hand. From there the buttons of Placement_HUD confirm, cancel or sell.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Buying, cancelling and selling on the farm with the buttons that a player has.</summary>
[Trait("Process", "Streets")]
public sealed class BuildStoreTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// xUnit makes a new object of this class for each test but hands all of them the same fixture,
    /// and so the same running game.
    /// </summary>
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Reads the current amount at each use. Tests copy it into a local before they act and compare
    /// the two afterwards.
    /// </summary>
    private static int Coins => InventoryHelper.CountOf("coin");

    private static int Flowers => WQEntitiesManager.GetWorldEntitiesByProtoId("Flower_Patch_01").Count;

    [Fact]
    public void OpeningTheBuildStoreFromTheMarketTakesThePlayerToTheFarm()
    {
        game.GoToTheFarm();
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        Market.OpenDialog("Flower_Patch_01");
        // Waits for up to 30 seconds, because the request made in the market first has to bring
        // the player to the farm.
        game.WaitFor("Market(Clone)/Window/Close", 30f);
        Assert.False(OnTheFarm.IsFar);
        game.Run(1f);
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    [Fact]
    public void CardsTellWhatTheirThingIsLike()
    {
        game.GoToTheFarm();
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // Leaves out locked cards, which needn't describe their thing yet.
        var open = game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Where(static card => !card.IsLocked).ToList();
        Assert.NotEmpty(open);
        // A text that is missing would be its key in brackets.
        Assert.All(open, static card => Assert.Matches("^[^\\[].+", card.aboutLabel.Text));
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    /// <summary>Beside dogs and cats there are people, whom "pets" would insult.</summary>
    [Fact]
    public void CompanionsAreSoldUnderTheNameOfTheirOwnWindow()
    {
        game.GoToTheFarm();
        Market.OpenDialog(MarketCategory.Pets);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        Assert.NotNull(game.Find("Market(Clone)")!.GetInChildren<MarketCardSpecial>());
        Assert.Equal(GameText.Of("ui_Companions"), game.Text("Market(Clone)/Window/Ribbon"));
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    [Theory]
    [InlineData(2, 4)]
    [InlineData(30, 6)]
    public void ACardTellsHowManyFieldsOfItsKindThePlayerMayHaveByNow(int level, int most)
    {
        JourneySteps.All["level"]($"{level}");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        Market.OpenDialog(MarketCategory.Crop);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // Finds the card by its kind, since its item id changes as the fields get dearer.
        var wheat = game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Single(static card => card.Item.groupName == "Wheat_Crop_Group");
        // The label ends with the limit, such as "/4" at level 2; what stands before the slash
        // depends on the fields that are already there.
        Assert.EndsWith($"/{most}", wheat.quotaLabel.Text);
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    /// <summary>The stove opens at level 8, but makes no chocolate before level 31.</summary>
    [Fact]
    public void TheGuideTellsFromWhichLevelGoodsCanBeMade()
    {
        JourneySteps.All["level"]("14");
        game.GoToTheFarm();
        TuJianDialog.Open("Chocolate_01");
        game.WaitFor("ItemGuide(Clone)");
        var card = game.Find("ItemGuide(Clone)")!.GetAllInChildren<TuJianCard>().Single(static card => card.ItemId == "Chocolate_01");
        // At level 14 the stove is already open, so a card that went by the workshop would not be
        // locked. It has to name 31, the level of the chocolate itself.
        Assert.Equal((card.LockedObject, "31"), (card.Way, card.UnLockLevelLabel.Text));
        game.Run(1f);
        game.Strike(Key.Escape);
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    [Fact]
    public void InANarrowWindowTheStoreLeavesTheMiddleOfTheFarmInView()
    {
        game.GoToTheFarm();
        // A window narrower than it is high.
        Screen.SetSize(683, 700);
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        var edge = game.Find("Market(Clone)")!;
        // A viewport runs from 0 to 1, so 0 means that the store hangs at the left edge instead of
        // covering the middle.
        Assert.Equal(0f, Camera.Showing(edge.Layer)!.WorldToViewport(edge.Position).X, 0.01f);
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
        // Gives the shared game its wide window back, on which the taps and drags of other tests
        // rely.
        Screen.SetSize(1280, 720);
    }

    [Fact]
    public void OpeningTheStoreWhileLeavingTheFarmDoesNotBlockLaterTrips()
    {
        game.GoToTheFarm();
        HUD.OnSuperMarketClick();
        // Opens the store at the moment when the trip to the market has begun, without any frame
        // between the two.
        WQUIManager.Instance!.OpenCustomDialog<Market>();
        game.Run(4f);
        game.GoToTheFarm();
        // A full trip there and back shows that neither the store nor the broken-off opening still
        // holds up the way.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        game.GoToTheFarm();
    }

    [Fact]
    public void TheFarmStillReactsToTapsAfterOpeningTheSmallAnimalsFromTheStore()
    {
        game.GoToTheFarm();
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)/Window/Close");
        game.Run(1f);
        // Opens a second window while the store is still there, which is the state that could
        // leave the farm covered.
        HudEntry.Find("SmallAnimals", HudPlace.Farm).Open();
        game.Run(2f);
        SceneObject.FindFirst<Market>()!.CloseByGesture();
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(2f);
        // Reaching the market proves that nothing invisible is left to swallow the taps.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
    }

    [Fact]
    public void CancellingASuggestedPurchaseShowsTheHintInTheStoreAgain()
    {
        game.GoToTheFarm();
        JourneySteps.All["have"]("coin 310");
        Market.Suggest("Flower_Patch_01");
        Take("Flower_Patch_01");
        game.Tap("Haystack_01");
        game.WaitFor("Farm_HUD(Clone)/Market");
        var store = WQUIManager.Instance!.OpenCustomDialog<Market>()!;
        game.Run(1f);
        // The purchase was cancelled, so the suggestion is still open and its arrow has to come
        // back.
        Assert.True(store.hintArrow.Active);
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
        // The suggestion is static and would otherwise point its arrow in the tests that follow.
        Market.ForgetSuggestion();
    }

    [Fact]
    public void ASuggestionWaitsWhileThePlayerIsLedToSomethingElse()
    {
        JourneySteps.All["level"]("12");
        game.GoToTheFarm();
        JourneySteps.All["have"]("coin 310");
        Market.Suggest("Cow_Basic_01");
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // The store was opened for the flowers, so an arrow to the suggested cow would mislead.
        // Closing it must not use up the suggestion either.
        Assert.False(SceneObject.FindFirst<Market>()!.hintArrow.Active);
        game.Tap("Market(Clone)/Window/Close");
        game.Run(2f);
        Assert.True(Market.IsSuggesting);

        // The player's own button asks for nothing in particular. Now the arrow shows, and closing
        // the store afterwards ends the suggestion.
        game.Tap("btn-hud-generalStore");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        Assert.True(SceneObject.FindFirst<Market>()!.hintArrow.Active);
        game.Tap("Market(Clone)/Window/Close");
        game.Run(2f);
        Assert.False(Market.IsSuggesting);
    }

    [Fact]
    public void PricesOfNewThingsAreRedWithoutTheCoinsForThem()
    {
        game.GoToTheFarm();
        JourneySteps.All["have"]("coin 5");
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        var card = "Market(Clone)/" + Card("Flower_Patch_01").Name;
        ExpectRed(card + "/Buy/Text");
        game.Tap(card + "/Buy");
        game.WaitFor("Placement_HUD(Clone)");
        ExpectRed("Placement_HUD(Clone)/Price/Text");
        game.Tap("Haystack_01");
        game.WaitFor("Farm_HUD(Clone)/Market");

        // Doesn't need to know the shade of red: it notes the colours at 5 coins, raises the coins
        // to 310 and expects others. Then it goes back to 5, so the next label starts from the
        // same state. The flowers cost 20.
        void ExpectRed(string price)
        {
            var label = game.Find(price)!.Get<Label>()!;
            var red = (label.color, label.outline);
            JourneySteps.All["have"]("coin 310");
            Assert.NotEqual(red, (label.color, label.outline));
            JourneySteps.All["have"]("coin 5");
        }
    }

    [Fact]
    public void ItemsArePaidForWhenPlacementIsConfirmedAndCanBeSoldAgain()
    {
        game.GoToTheFarm();
        JourneySteps.All["have"]("coin 310");
        // Taken before the item is, since the first checks expect that neither choosing nor
        // cancelling changes anything.
        var (coins, flowers) = (Coins, Flowers);

        Take("Flower_Patch_01");
        Assert.Equal((coins, flowers), (Coins, Flowers));
        // A tap on something else cancels the purchase.
        game.Tap("Haystack_01");
        game.WaitFor("Farm_HUD(Clone)/Market");
        Assert.Equal((coins, flowers), (Coins, Flowers));

        // Dragged to a spot of its own, so that the second patch further down finds free ground
        // beside it.
        Take("Flower_Patch_01", new Vector2(330f, -205f));
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.WaitFor("Market(Clone)");
        Assert.Equal((coins - 20, flowers + 1), (Coins, Flowers));
        game.Tap("Market(Clone)/Window/Close");
        game.Run(1f);

        // Missing coins can be paid in gems; a player who declines keeps everything.
        InventoryHelper.Currency!.Remove("coin", Coins - 5, "test");
        Take("Flower_Patch_01", new Vector2(330f, -250f));
        var gems = InventoryHelper.CountOf("key");
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Tap("BuyThrough(Clone)/No");
        game.Run(1f);
        // Declining leaves the 5 coins, the gems and the one patch that was bought before.
        Assert.Equal((5, gems, flowers + 1), (Coins, InventoryHelper.CountOf("key"), Flowers));

        // Holding for longer than a tap picks the patch up for editing, where it can be sold.
        game.Hold("Flower_Patch_01(Clone)", 1.6f);
        game.Tap("Placement_HUD(Clone)/Sell");
        game.Tap("GenericDialog(Clone)/Buttons/First");
        game.Run(8f);
        // The 5 remaining coins and 10 for the patch, half of the 20 that it cost, make 15.
        Assert.Equal((15, flowers), (Coins, Flowers));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void WhoeverHasNoRoomForAThingIsLedToNewLand()
    {
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        // Blocks the whole land as one area, described by its middle and its size in tiles.
        // Corners at -90 and 270 would give a middle of 90.
        var grid = WQObstructionManager.Instance!;
        var (from, to) = (WQObstructionManager.GetWorldMinimumCoordsIso(), WQObstructionManager.GetWorldMaximumCoordsIso());
        var (middle, size) = ((from + to) / 2f, (to - from) / WQObstructionManager.tileSize);
        var (center, columns, rows) = (new Vector3(middle.X, 0f, middle.Y), (int)size.X, (int)size.Y);
        grid.AddObstructedArea(center, columns, rows);
        Market.OpenDialog("Flower_Patch_01");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        game.Tap($"Market(Clone)/{Card("Flower_Patch_01").Name}/Buy");
        game.Run(1f);
        // Taken away before anything is checked, so a failure doesn't leave the shared farm
        // blocked.
        grid.RemoveObstructedArea(center, columns, rows);
        // With no room, nothing may stay in the hand; the notice with its button to new land takes
        // its place.
        Assert.Null(WQArtSwap.Held);
        game.Tap("ActionNotice(Clone)/Do");
        game.WaitFor(static () => SceneObject.FindFirst<LandExpansionToaster>() != null, "No land is shown");
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>The store takes a moment to close, by which a quick player has already let go. On a slow computer, everybody is that quick.</summary>
    [Theory]
    [InlineData(60f)]
    [InlineData(20f)]
    [InlineData(5f)]
    public void AThingThatIsDraggedOutOfTheStoreLiesWhereThePlayerLetGo(float framesPerSecond)
    {
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        // Sets how much game time passes in a frame: at 5 frames per second, one step is 0.2
        // seconds and may swallow most of the drag.
        game.FrameSeconds = 1f / framesPerSecond;
        Take("Flower_Patch_01", new Vector2(330f, -205f));
        var flowers = WQArtSwap.Held!;
        var place = flowers.Position;
        // Allows a distance of one tile, as things come to rest on the grid and not exactly under
        // the pointer.
        Assert.InRange(Vector3.Distance(place, WQTouchManager.PointerPositionOnGround), 0f, WQObstructionManager.tileSize);
        // The next drag beside it only moves the view.
        game.DragAt(new Vector2(300f, 100f), new Vector2(200f, 50f));
        Assert.Equal(place, flowers.Position);
        // Back to 60 frames per second, because the other tests use the same driver.
        game.FrameSeconds = 1f / 60f;
        game.Tap("Placement_HUD(Clone)/Cancel");
        game.Run(1f);
    }

    [Theory]
    [InlineData("Golden_Hen_01", "You get 50 coins for it.", 50)]
    [InlineData("Ferris_Wheel_01", "You get 50 coins for it.\nThe store doesn't have another one.", 50)]
    [InlineData("Potato_Crop_02", "You get 1,025 coins for it.", 1025)]
    [InlineData("Cow_Basic_01", "You get 75 coins for it.", 75)]
    [InlineData("Dairy_01", "You get 200 coins for it.", 200)]
    public void TheQuestionBeforeASaleNamesWhatThePlayerGets(string id, string words, int price)
    {
        JourneySteps.All["level"]("30");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        var thing = FullFarm.Place(id, new Vector3(4f, 0f, -7f) * WQObstructionManager.tileSize);
        game.Run(0.1f);
        // Starts the production of things that have one; the Ferris wheel and others without a
        // MillStage are passed over.
        thing.Get<MillStage>()?.StartMill();
        thing.Get<HoldToEdit>()!.StartEdit();
        game.Tap("Placement_HUD(Clone)/Sell");
        Assert.Equal(words, game.Text("GenericDialog(Clone)/Description"));
        // Read when the question is already on the screen, so the difference below is the payment
        // for the sale and nothing earlier.
        var coins = OneSave.Held("coin");
        game.Tap("GenericDialog(Clone)/Buttons/First");
        game.Run(8f);
        // The words and the payment are checked apart from each other, since either could be wrong
        // alone.
        Assert.Equal(coins + price, Coins);
    }

    [Fact]
    public void TheQuestionBeforeTheSaleOfAKennelTellsWhatBecomesOfItsDog()
    {
        const string Dog = "Barley_01";
        game.GoToTheFarm();
        var kennel = FullFarm.Build("Dog_House_01");
        HeroManager.Instance!.SpawnAndIntroduceLocalHero(Dog);
        game.Run(1f);
        EntityPlacementController.Instance!.SelectEntity(kennel, sellEnabled: true);
        EntityPlacementController.Instance.Sell();
        Assert.EndsWith("\nWhoever lives there stays out of sight until you build a new one.", game.Text("GenericDialog(Clone)/Description"));
        game.Tap("GenericDialog(Clone)/Buttons/First");
        game.Run(1f);
        // Updates the places of the heroes at once instead of waiting until the game gets to it.
        HeroManager.Instance.UpdateHeroLocations();
        Assert.False(Figure().Active);
        // A second kennel has to bring the same dog back, so selling the first only hides him.
        var next = FullFarm.Build("Dog_House_01");
        game.Run(1f);
        Assert.True(Figure().Active);
        // Removes the kennel and the dog, which would otherwise turn up in later tests.
        SceneObject.Destroy(next);
        HeroManager.Instance.DestroyHero(Dog);

        static SceneObject Figure() => HeroManager.Instance!.GetHero(Dog)!.Get<FarmHandAnimController>()!.GetCharacter()!;
    }

    [Theory]
    [InlineData("Apple_Tree_01")]
    [InlineData("Nest_Box_01")]
    [InlineData("Scrap_Heap_01")]
    public void WhatIsRipeOnAThingThatIsSoldComesToThePlayerAlsoWithoutRoom(string id)
    {
        // Put on top of whatever is stored, both as eggs and as apples, so that barn and silo are
        // past their limits.
        const int Full = 500;
        JourneySteps.All["level"]("30");
        game.GoToTheFarm();
        var thing = FullFarm.Build(id);
        game.Run(0.1f);
        thing.Get<MillStage>()?.StartMill();
        // Covers the different ways in which things ripen: some have a mill to start, others
        // stages to switch. The day skipped next lets the goods get ready.
        thing.Get<StagesManager>()?.SwitchStage(2);
        game.Skip(24 * 3600);
        game.Run(1f);
        // Without the overflow the game could cut the amount at the limit instead of going beyond
        // it.
        InventoryHelper.Currency!.Add("Egg_01", Full, "test", allowMaxOverflow: true);
        InventoryHelper.Currency.Add("Apple_01", Full, "test", allowMaxOverflow: true);
        // Counted after the overfilling, so an increase can come only from the sale.
        var before = Goods();
        EntityPlacementController.Instance!.SelectEntity(thing, sellEnabled: true);
        EntityPlacementController.Instance.OnSellConfirm();
        game.Run(5f);
        // The local still holds its reference, so this relies on SceneObject's own comparison,
        // which treats a destroyed object as null. Assert.Null would look at the reference alone.
        Assert.True(thing == null);
        Assert.True(Goods() > before);
        // Makes room again for the tests that come later.
        InventoryHelper.Currency.Remove("Egg_01", Full);
        InventoryHelper.Currency.Remove("Apple_01", Full);

        static int Goods() => FarmStorageManager.GetTotalItemsCount(FarmStorageType.Barn) + FarmStorageManager.GetTotalItemsCount(FarmStorageType.Silo);
    }

    [Theory]
    [InlineData("Flower_Patch_01")]
    [InlineData("Flower_Arch_01")]
    public void WhatIsNewIsCountedUntilThePlayerHasSeenItInTheStoreHoweverFarDown(string thing)
    {
        const string News = "btn-hud-generalStore/New";
        JourneySteps.All["level"]("12");
        game.GoToTheFarm();
        game.Run(1f);
        JourneySteps.For(game)["close-dialogs"]("");
        // Clears news left by the level or by other tests, so that the count below is exactly the
        // one added here.
        ForgetNews();
        Assert.Null(game.Find(News));
        WQAlertManager.AddAlert(thing, nameof(MarketCategory.Decoration));
        // Opens the store at another tab. The new thing isn't seen there, so the count has to stay
        // at 1.
        Market.OpenDialog("Cow_Basic_01");
        Close();
        Assert.Equal("1", game.Text(News));
        Market.OpenDialog(MarketCategory.Decoration);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        var list = SceneObject.FindFirst<Market>()!.draggablePanel;
        // The card may lie far down its list. Its height, measured in the list's own space, has to
        // fall within the part that is shown.
        Assert.InRange(list.Owner.ToLocal(Card(thing).Position).Y, list.Get<Panel>()!.clip.Y, list.Get<Panel>()!.clip.MaxY);
        Assert.True(Card(thing).Find("New/Flag")!.ActiveInHierarchy);
        Close();
        // Now that the card was in view, closing the store takes the count away.
        Assert.Null(game.Find(News));

        void Close()
        {
            game.WaitFor("Market(Clone)");
            game.Run(1f);
            game.Tap("Market(Clone)/Window/Close");
            game.Run(0.5f);
        }
    }

    [Fact]
    public void WhileThereIsMoreOfWhatWasTakenLastTheStoreOpensThereDespiteNews()
    {
        const string Cow = "Cow_Basic_01";
        var steps = JourneySteps.For(game);
        JourneySteps.All["level"]("6");
        game.GoToTheFarm();
        steps["close-dialogs"]("");
        JourneySteps.All["have"]("coin 9000");
        steps["build"](Cow);
        // One cow stands and another may follow, so the tab of the last thing taken wins over the
        // news among the decorations.
        Assert.Equal("Animals", TabOnOpening());
        Take(Cow);
        game.Tap("Placement_HUD(Clone)/Cancel");
        // Cancelling doesn't count against the cow; there is still more of it to take.
        Assert.Equal("Animals", TabOnOpening());
        Market.Suggest("Dog_House_01");
        // A suggestion goes before the thing taken last.
        Assert.Equal("Pets", TabOnOpening());
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        game.GoToTheFarm();
        Assert.Equal("Animals", TabOnOpening());
        // No more than two may stand on the farm.
        steps["build"](Cow);
        // With the second cow the limit is reached. Nothing more of it can be had, so the news
        // decides and the decorations open.
        Assert.Equal(Market.Decorations, TabOnOpening());
        game.Hold(Cow + "(Clone)", 1.6f);
        game.Tap("Placement_HUD(Clone)/Sell");
        game.Tap("GenericDialog(Clone)/Buttons/First");
        game.Run(3f);
        // Selling one makes room for another cow, and her tab has priority again.
        Assert.Equal("Animals", TabOnOpening());

        // Puts fresh news among the decorations before each opening, which gives the store a
        // reason to open elsewhere. The tab is read after closing, since Market keeps it in a
        // static field.
        string? TabOnOpening()
        {
            steps["close-dialogs"]("");
            ForgetNews();
            WQAlertManager.AddAlert("Flower_Patch_01", nameof(MarketCategory.Decoration));
            game.Tap("btn-hud-generalStore");
            game.WaitFor("Market(Clone)");
            game.Run(1f);
            game.Tap("Market(Clone)/Window/Close");
            game.WaitFor("Farm_HUD(Clone)/Market");
            game.Run(0.5f);
            return Market._selectedCategoryId;
        }
    }

    [Fact]
    public void ACardFarDownTheListIsWhereThePlayerTookItAlsoAfterANewLevel()
    {
        const string Potatoes = "Potato_Crop_01";
        JourneySteps.All["level"]("9");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        Market.OpenDialog(Potatoes);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // Noted at level 9, before the card is used. The store is closed and filled anew in
        // between, so the card is looked up again later.
        var place = Card(Potatoes).Position;
        game.Tap($"Market(Clone)/{Card(Potatoes).Name}/Buy");
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(0.5f);
        game.Tap("Placement_HUD(Clone)/Cancel");
        JourneySteps.All["level"]("10");
        game.Run(1f);
        JourneySteps.For(game)["close-dialogs"]("");
        // Opened by the general button and not for the potatoes; otherwise the store would scroll
        // to them because it was asked to.
        game.Tap("btn-hud-generalStore");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // Compares the height alone, with half a unit to spare for the end of the scrolling.
        Assert.Equal(place.Y, Card(Potatoes).Position.Y, 0.5f);
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");
    }

    [Fact]
    public void ATabOpensAtWhatCanStillBeBuiltUnlessTheStoreWasAskedForAThing()
    {
        JourneySteps.All["level"]("30");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        ForgetNews();
        foreach (var workshop in (string[])["Windmill_01", "Pastry_Oven_01", "Dairy_01", "Stovetop_01", "Juice_Maker_01", "Loom_01"])
            if (WQEntitiesManager.GetWorldEntitiesByProtoId(workshop).Count == 0)
                JourneySteps.All["place"](workshop);
        Market.OpenDialog("Dinner_Oven_01");
        game.WaitFor("Market(Clone)");
        // Going to another tab and back drops the request for the oven, so the tab has to find its
        // own starting point.
        game.Tap("Market(Clone)/Window/Tabs/Crops");
        game.Tap("Market(Clone)/Window/Tabs/Workshops");
        // The other workshops are built by now. The list must start at the oven, which can still
        // be built, and have scrolled past the windmill.
        ExpectInView("Dinner_Oven_01", "Windmill_01");

        WQAlertManager.AddAlert("Dinner_Oven_01", nameof(MarketCategory.WorkStation));
        Market.OpenDialog("Windmill_01");
        game.WaitFor("Market(Clone)");
        // Here the store was asked for the windmill, and that outweighs both the oven's news and
        // the fact that it can still be built.
        ExpectInView("Windmill_01", "Dinner_Oven_01");
        // The oven's card was out of view, so its news is still unread.
        Assert.Equal("1", game.Text("btn-hud-generalStore/New"));
        ForgetNews();

        void ExpectInView(string seen, string unseen)
        {
            game.Run(1.5f);
            var list = game.Find("Market(Clone)")!.GetInChildren<DraggablePanel>()!;
            Assert.Equal((true, false), (IsInView(seen), IsInView(unseen)));
            game.Tap("Market(Clone)/Window/Close");
            game.Run(1f);

            // Moves the card's position into the list's space, where the visible part is given as
            // a rectangle, and names it with "is var" to use it in the same expression.
            bool IsInView(string id) => list.Owner.ToLocal(Card(id).Position) is var place && list.Get<Panel>()!.clip.Contains(new Vector2(place.X, place.Y));
        }
    }

    [Fact]
    public void ANewLevelAddsCardsOnlyBelowTheOthers()
    {
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        // The player has sold the cheaper pens.
        JourneySteps.All["place"]("Sheep_Basic_02");
        // A second pen of the dearer kind, placed before the level drops to 1.
        JourneySteps.All["place"]("Sheep_Basic_02");
        JourneySteps.All["level"]("1");
        var store = WQUIManager.Instance!.OpenCustomDialog<Market>()!;
        game.Run(1f);
        // Starts every tab with an empty list, so the first level compares nothing and merely
        // records its cards.
        var known = store.getCategories().ToDictionary(static tab => tab.categoryId, static _ => Array.Empty<string>());
        // Goes up one level at a time, as a player would. Jumping ahead could hide a card that
        // slips in between two others and later ends up in order.
        for (var level = 1; level <= WQProtoDatabase.GetMaxLevel()!.level; level++)
        {
            JourneySteps.All["level"]($"{level}");
            foreach (var (tab, before) in known)
            {
                store.SetCategoryByCategoryId(tab);
                // Replaces the value of a key that exists, which .NET allows while the dictionary
                // is being walked through. Adding a key here would throw.
                known[tab] = [.. store.Owner.GetAllInChildren<MarketCard>().Select(KindOf)];
                // The old cards have to be the beginning of the new list: after a, b the list a,
                // b, c passes, but a, c, b fails.
                Assert.Equal(before, known[tab].Take(before.Length));
            }
        }
        // Comes down from the highest level, so that the shared game isn't left there.
        JourneySteps.All["level"]("21");
        game.Tap("Market(Clone)/Window/Close");
        game.WaitFor("Farm_HUD(Clone)/Market");

        // Each kind of field has one card, whose id changes as the fields get dearer.
        static string KindOf(MarketCard card) => card.Item.groupName is { Length: > 0 } kind ? kind : card.ItemId;
    }

    /// <summary>
    /// Looks at goods shown in the store whose prefab loads and can be sold by the player. The id
    /// goes along as the message, so a failure names the item.
    /// </summary>
    [Fact]
    public void WhateverTheStoreTakesBackHasAPrice() => Assert.All(
        WQProtoDatabase.All<IProtoMarketItem>().Where(static item => item is { showInMarket: true } and IProtoPrefab { prefab: { } template }
            && Assets.Load<SceneObject>(template)?.Get<HoldToEdit>() is { SellEnabled: true }),
        static item => Assert.True(item.sellPrice > 0, ((ProtoData)item).id));

    /// <summary>The game asks again before most of the gems are spent, and the player closes that window.</summary>
    [Theory]
    [InlineData(12)]
    [InlineData(20)]
    public void DecliningALargeGemPaymentCancelsThePurchaseAndReturnsToTheFarm(int missing)
    {
        const string Fountain = "Fountain_01";
        JourneySteps.All["level"]("21");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        // The fountain costs 200,000 coins, and this leaves the player short by exactly the worth
        // of the missing gems.
        JourneySteps.All["have"]($"coin {200_000 - missing * WQLevelManager.CoinsPerGem}");
        // One gem more than needed: with 12 missing the player has 13, so the payment is possible
        // but takes nearly all of them.
        JourneySteps.All["have"]($"key {missing + 1}");
        Take(Fountain);
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Tap("BuyThrough(Clone)/Buy");
        game.Run(1f);
        // Closes the second question without an answer, which has to count as a no.
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor("Farm_HUD(Clone)/Market");
        // No gem is gone and no fountain stands, although Buy was tapped in the first window.
        Assert.Equal((missing + 1, 0), (InventoryHelper.CountOf("key"), WQEntitiesManager.GetWorldEntitiesByProtoId(Fountain).Count));
    }

    [Fact]
    public void AnItemPaidWithRealMoneyIsPlacedOrIsFreeTheNextTime()
    {
        const string Field = "Chicken_Basic_01";
        JourneySteps.All["level"]("3");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        JourneySteps.All["have"]("coin 3");
        // Only dear things are sold for money.
        var record = WQProtoDatabase.GetDataByTypeAndId<ProtoMill>(Field)!;
        (var usual, record.purchaseCosts) = (record.purchaseCosts, [KeyValuePair.Create("coin", 1_000_000)]);
        // Taken once before both rounds, so the second round is measured against the state before
        // the first.
        var (gems, fields) = (InventoryHelper.CountOf("key"), Fields());
        for (var i = 0; i < 2; i++)
        {
            Take(Field);
            game.Tap("Placement_HUD(Clone)/Confirm");
            game.Tap("BuyThrough(Clone)/Money");
            game.Run(1f);
            // The player may have cancelled before the bank takes the money: the field is then free next time.
            if (i == 1)
                MarketController.Instance!.CancelPendingItem();
            // In the second round the payment arrives when the hand is already empty, so the game
            // has to remember what was paid for.
            game.Tap("Payment(Clone)/Pay");
            game.Run(1.5f);
            JourneySteps.For(game)["close-dialogs"]("");
            // The first round places a field and leaves none owed. The second adds no field but
            // grants one for later, so the count of fields stays at one more while the granted
            // ones equal i. Coins and gems don't move in either.
            Assert.Equal((3, gems, fields + 1, i), (Coins, InventoryHelper.CountOf("key"), Fields(), InventoryHelper.GrantedMarketItems!.GetCount(Field)));
        }
        // Uses up the granted field, and the next line restores the usual price, as the record
        // belongs to the whole game.
        JourneySteps.All["have"](Field + " 0");
        record.purchaseCosts = usual;

        static int Fields() => WQEntitiesManager.GetWorldEntitiesByProtoId(Field).Count;
    }

    /// <summary>The summer cow gives her statue to players of level 6. The store sells it from level 33.</summary>
    [Fact]
    public void WhatThePlayerHasWonCanBePlacedBeforeTheStoreSellsIt()
    {
        const string Statue = "Cow_Statue_01";
        JourneySteps.All["level"]("6");
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        // Grants one statue, the way a prize does, though level 6 is too low to buy it.
        HUD.SetMarketItem(Statue, 1);
        Take(Statue);
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Run(1f);
        // The statue stands and the granted one is used up, so it can't be placed twice.
        Assert.Equal((1, 0), (WQEntitiesManager.GetWorldEntitiesByProtoId(Statue).Count, InventoryHelper.GrantedMarketItems!.GetCount(Statue)));
    }

    [Theory]
    [InlineData("MoneyTree")]
    [InlineData("Finch")]
    public void ANewItemIsNotPlacedWhereAnotherObjectHidesIt(string name)
    {
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        var other = SceneObject.FindActive(name)!;
        // Looks at a spot just beside the object, which makes the ground it covers a likely offer.
        WQRtsCameraController.Instance!.FocusAtClampedLocation(other.Position + new Vector3(0f, 0f, 45f), 0f);
        game.Run(1f);
        Take("Flower_Patch_01");
        var flowers = SceneObject.FindActive("Flower_Patch_01(Clone)")!;
        var seen = Camera.Main!.WorldToScreen(flowers.Position);
        // Sends a ray from the camera through the flowers' place on the screen. If it hit the
        // other object's collider, that object would catch the player's tap.
        Assert.Null(other.Get<Collider>()!.Hit(Camera.Main.ScreenToRay(new Vector2(seen.X, seen.Y))));
        game.Tap("Placement_HUD(Clone)/Cancel");
        game.Run(1f);
    }

    [Fact]
    public void OnACrowdedFarmANewItemCoversHayRatherThanAHouse()
    {
        game.GoToTheFarm();
        JourneySteps.For(game)["close-dialogs"]("");
        var grid = WQObstructionManager.Instance!;
        // The spot that the store offers while the farm still has room; it becomes one of the two
        // left free later.
        var open = Offered();
        var hay = SceneObject.FindActive("Haystack_01")!;
        var usual = hay.Position;
        // Moves the hay right next to that spot, so that something small is in the way there.
        hay.Position = open + new Vector3(0f, 0f, 10f);
        // Looks for the nearest broad thing that would be covered by an item at its doorstep,
        // provided that the cell there is still free. This is the tempting but wrong choice.
        var house = SceneObject.FindAll<WQObstruction>().Where(static thing => thing.sizeX > 2 && IsSeenOver(thing.Get<Collider>(), Doorstep(thing)))
            .Select(Doorstep).Where(place => !grid.IsAreaObstructed(place, 1, 1)).MinBy(place => Vector3.Distance(place, open));
        // No other cells are free.
        int[] free = [.. WQObstructionManager.CoveredObstructionCells(house, 1, 1), .. WQObstructionManager.CoveredObstructionCells(open, 1, 1)];
        // Leaves two cells: the one by the hay and the doorstep.
        var closed = FillLandExcept(free);
        // Centres the view on the doorstep, so that nearness speaks for the house and only the
        // rule about covering speaks for the hay.
        WQRtsCameraController.Instance!.FocusAtClampedLocation(house, 0f);
        game.Run(1f);
        var offered = Offered();
        // Frees the cells and puts the hay back before the check, so a failure doesn't spoil the
        // farm for other tests.
        closed.ForEach(grid.RemoveObstruction);
        hay.Position = usual;
        Assert.Equal(open, offered);

        Vector3 Offered()
        {
            Take("Flower_Patch_01");
            var place = SceneObject.FindActive("Flower_Patch_01(Clone)")!.Position;
            game.Tap("Placement_HUD(Clone)/Cancel");
            game.Run(1f);
            return place;
        }

        // Aims 30 units above the ground, where an item standing there would be seen. Without a
        // collider nothing is hit, and the answer is false.
        static bool IsSeenOver(Collider? thing, Vector3 place)
        {
            var seen = Camera.Main!.WorldToScreen(place + new Vector3(0f, 30f, 0f));
            return thing?.Hit(Camera.Main.ScreenToRay(new Vector2(seen.X, seen.Y))) != null;
        }

        // Takes the middle cell of the row in front of the thing. With a first cell of (10, 20)
        // and a width of 4, that is cell (12, 19), whose centre is returned.
        static Vector3 Doorstep(WQObstruction thing)
        {
            WQObstructionManager.GetStartObstruction(thing.Owner.Position, thing.sizeX, thing.sizeZ, out var x, out var z);
            var corner = new Vector3(WQObstructionManager.ObstructionToIsoX(x + thing.sizeX / 2), 0f, WQObstructionManager.ObstructionToIsoZ(z - 1));
            return WQObstructionManager.CenterIsoInFootprint(corner, 1, 1);
        }
    }

    [Fact]
    public void BuyingWithTooFewStampsListsAllMissingOnesAndTheirGemPrice()
    {
        game.GoToTheFarm();
        JourneySteps.All["level"]("14");
        JourneySteps.For(game)["close-dialogs"]("");
        // The wholesaler arrives with this level and takes away stamps that the player already has. Waits for that.
        game.Run(3f);
        JourneySteps.For(game)["close-dialogs"]("");
        // The garden costs 5 common stamps and an uncommon one, so with 3 in hand, two common
        // stamps and the uncommon one are missing.
        JourneySteps.All["have"]("Stamp_Common_01 3");
        Take("Letter_Garden_01");
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.WaitFor("GenericDialog(Clone)");
        game.Run(1f);
        // Joins all labels and turns line breaks into spaces, so the check doesn't depend on how
        // the window spreads the words.
        var words = string.Join(' ', game.Find("GenericDialog(Clone)")!.GetAllInChildren<Label>().Select(static label => label.Text.ReplaceLineEndings(" ")));
        Assert.Contains(Currency.Words([KeyValuePair.Create("Stamp_Common_01", 2), KeyValuePair.Create("Stamp_Uncommon_01", 1)]), words);
        // Two common stamps at 2 gems each, and an uncommon one at 5.
        Assert.Contains("9", game.Text("GenericDialog(Clone)/Buttons/First"));
        game.Tap("GenericDialog(Clone)/Buttons/Second");
        game.Run(1f);
    }

    [Fact]
    public void WhoeverLacksRibbonsIsToldWhereTheyAreFoundBeforeLookingForAPlace()
    {
        game.GoToTheFarm();
        var animal = WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>("Chicken_Prized_01")!;
        // Raises the purchase itself instead of tapping a card, so the test needs no open store.
        WQGameNotifications.RaiseMarketBuy("Chicken_Prized_01", animal, "PrizedAnimals");
        // Nothing is waiting to be placed: the refusal comes before the player has gone looking
        // for a spot.
        Assert.Null(MarketController.Instance!.GetPendingItem());
        Assert.StartsWith("More yellow ribbons needed: 3.\nFound", game.Text("InfoToaster(Clone)"));
    }

    /// <summary>Fills the land, leaving only these cells free.</summary>
    /// <returns>The cells that were filled.</returns>
    internal static List<int> FillLandExcept(IEnumerable<int> free)
    {
        var (lowX, lowZ) = (WQObstructionManager.WORLD_MIN_EDGE_X, WQObstructionManager.WORLD_MIN_EDGE_Y);
        var (sizeX, sizeZ) = (WQObstructionManager.WORLD_MAX_EDGE_X - lowX, WQObstructionManager.WORLD_MAX_EDGE_Y - lowZ);
        // Works with cell numbers: all cells of the land's rectangle without the free ones. They
        // stay blocked until the caller removes each number in the returned list.
        var taken = WQObstructionManager.CoveredObstructionCells(lowX, lowZ, sizeX, sizeZ).Except(free).ToList();
        taken.ForEach(WQObstructionManager.Instance!.AddObstructionAt);
        return taken;
    }

    /// <summary>
    /// Clears all categories, because the badge on the store's button counts news from any of them.
    /// </summary>
    private static void ForgetNews()
    {
        foreach (var category in Enum.GetNames<MarketCategory>())
            WQAlertManager.RemoveAlertsByCategory(category);
    }

    /// <summary>
    /// Needs an open store whose current tab holds the item. Single throws if there is no such card
    /// or more than one.
    /// </summary>
    private SceneObject Card(string id) => game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Single(card => card.ItemId == id).Owner;

    /// <summary>Takes something out of the store: by its button, or by dragging its card to a place.</summary>
    private void Take(string id, Vector2 way = default)
    {
        // Asking for the item by its id makes the store open at its tab, so that Card can find it.
        Market.OpenDialog(id);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        var card = "Market(Clone)/" + Card(id).Name;
        // A way of zero stands for the button, as a drag without any distance would be no drag.
        if (way == default)
            game.Tap(card + "/Buy");
        else
            game.Drag(card, way);
        // Returns with the item in the hand and nothing paid yet, so the caller has to confirm or
        // cancel.
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(0.5f);
    }
}
