/*
 * Plays through decorating the market hall: choosing, paying, storing, moving and saving
 * decorations, and leaving that mode in every way the game offers. Choose starts the mode with a
 * decoration in hand, and the tests go on either through the methods of Hall or by tapping the
 * tools on screen. Time in the hall stands still meanwhile, so a TimeScale of 1 and a missing tool
 * show that the mode has ended. What lies where is read from the scene by Floor and from the saved
 * model by decorateLoadDatas. All tests share one started game, so most leave the mode before they
 * finish.
 */
using System.Numerics;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class DecorationTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Cream = 1001, Mint = 1002, Wood = 1003, Terrazzo = 1004, Marble = 1005, FloorPlaces = 15;

    private readonly GameDriver game = started.Play;

    private static MarketDecorationSetting Hall => MarketDecorationSetting.Instance!;

    private static SuperMarketMgr Model => SuperMarketMgr.Instance;

    private static int Coins => InventoryHelper.Currency!.GetCount("coin");

    /// <summary>
    /// Gives the decoration on each place of the floor, or 0 where only the hall's own floor shows.
    /// </summary>
    private static List<int> Floor =>
        [.. Enumerable.Range(0, FloorPlaces).Select(place => Hall.PlaceOf(0, place).GetInChildren<DecorateItem>()?.decorateConf.id ?? 0)];

    [Fact]
    public void DecorationsArePaidForOnceAndReplacedOnesReturnToStorage()
    {
        InventoryHelper.Currency!.Add("coin", 5000, "");
        var coins = Coins;
        var price = MarketConfManager.GetDecoration(Mint)!.cost.amount;

        // Remembers where the hall is scrolled to, because neither laying one tile nor laying all
        // may move the view.
        var view = MarketDragBg.instance!.target.LocalPosition;
        Choose(Mint);
        var first = Hall.curDecorateContainerID;
        Hall.setDecorationOne();
        // The mode goes on after a single tile, with the next place already chosen but still bare.
        var second = Hall.curDecorateContainerID;
        Assert.Equal((coins - price, Mint, 0), (Coins, Floor[first], Floor[second]));
        Assert.Equal(view, MarketDragBg.instance.target.LocalPosition);

        // Two tiles come from the store; the others are bought.
        Model.AddDecorate(Mint, 2);
        Hall.setDecorationAll();
        game.Run(1f);
        game.Tap("DecorationConfirmDialog(Clone)/Buy");
        game.Run(1f);
        // Of 15 places one was paid before and two are filled from the store, so 13 tiles have
        // been paid altogether.
        Assert.Equal((coins - price * (FloorPlaces - 2), 0), (Coins, Model.GetDecorateCount(Mint)));
        Assert.All(Floor, static id => Assert.Equal(Mint, id));
        // Tasks count all of them, whether they were put up one by one or not.
        Assert.Equal(FloorPlaces, MarketConfManager.GetDecoration(Mint)!.DecorateAccount);
        // No place is left for this tile, so the mode ends by itself and time runs again.
        Assert.Equal((DecorateMode.None, 1f), (SuperMarket.Instance!.curDecorateMode, Clock.TimeScale));
        Assert.Equal(view, MarketDragBg.instance.target.LocalPosition);

        // The hall's own floor and wall don't cover what was bought, and the sign on the tiles still reacts to taps.
        Assert.All([(int)DecorateType.Floor, (int)DecorateType.Wall], static kind => Assert.True(Hall.PlaceOf(kind, 0).Position.Z <= Hall.hall.Position.Z));
        var sign = SceneObject.FindActive("BuildSpot")!;
        var size = sign.LocalScale;
        game.Tap("BuildSpot");
        Assert.NotEqual(size, sign.LocalScale);

        // If the whole floor has the same tiles, so has the new part of a bigger hall.
        MarketDecorationSetting.GrowWithHall(MarketLevel.Market_LV_2, MarketLevel.Market_LV_3);
        // The bigger hall has three more places, 15 + 3 = 18. The next line removes them again,
        // since the hall itself hasn't grown and the checks below count 15.
        Assert.Equal(18, Model.decorateLoadDatas.Count(static placed => placed.DecorateId == Mint));
        Model.decorateLoadDatas.RemoveAll(static placed => placed.ContainerId >= 1000 + FloorPlaces);

        Choose(Wood);
        first = Hall.curDecorateContainerID;
        // The wooden tile replaces one of mint, which goes to the store. The floor is now mixed,
        // so growing the hall adds no tiles this time.
        Hall.setDecorationOne();
        MarketDecorationSetting.GrowWithHall(MarketLevel.Market_LV_2, MarketLevel.Market_LV_3);
        Assert.Equal(FloorPlaces, Model.decorateLoadDatas.Count);
        Assert.Equal((Wood, 1), (Floor[first], Model.GetDecorateCount(Mint)));
        // Without coins, neither one tile nor all of them may change the floor, the store or the
        // purse.
        InventoryHelper.Currency.Remove("coin", Coins, "");
        Hall.setDecorationOne();
        Hall.setDecorationAll();
        Assert.Equal((Mint, 1, 0), (Floor[Hall.curDecorateContainerID], Model.GetDecorateCount(Mint), Coins));
        MarketNotifications.RaiseDecorateEditorMode(false);

        var floor = Floor;
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)");
        // The HUD is there before the loading screen has gone, so the test waits for both.
        game.WaitFor(static () => LoadingScreenController.instance == null, "The game never begins");
        Assert.Equal(floor, Floor);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>The first halls have cream tiles. Only where something else lies do they change anything.</summary>
    [Fact]
    public void NobodyPaysForTheFloorThatTheHallHasAnyway()
    {
        // Takes up every tile that an earlier test may have laid, so that the hall shows its own
        // floor. Bare places give null.
        for (var place = 0; place < FloorPlaces; place++)
            EngineObject.DestroyNow(Hall.PlaceOf(0, place).GetInChildren<DecorateItem>()?.Owner);
        Assert.True(Hall.IsOwnFloor(MarketConfManager.GetDecoration(Cream)!));
        InventoryHelper.Currency!.Add("coin", 5000, "");
        Choose(Mint);
        var laid = Hall.curDecorateContainerID;
        Hall.setDecorationOne();
        var coins = Coins;
        Choose(Cream);
        // Cream changes something only where the mint tile lies, so that place must be chosen for
        // it.
        Assert.Equal(laid, Hall.curDecorateContainerID);
        Hall.setDecorationOne();
        // The tile costs its price even though it looks like the hall's own, and with nothing left
        // to change the mode ends.
        Assert.Equal((coins - MarketConfManager.GetDecoration(Cream)!.cost.amount, DecorateMode.None), (Coins, SuperMarket.Instance!.curDecorateMode));

        // The new tiles are larger than the hall's own, so the player can still have them everywhere.
        Choose(Cream);
        Hall.setDecorationAll();
        game.Run(1f);
        game.Tap("DecorationConfirmDialog(Clone)/Buy");
        game.Run(1f);
        Assert.All(Floor, static id => Assert.Equal(Cream, id));
    }

    [Fact]
    public void ATileForMostOfTheCoinsIsOnlyBoughtAfterAQuestion()
    {
        // Leaves only 1,000 coins after the purchase, which is little enough for the game to ask
        // first.
        HUD.SetCurrency("coin", MarketConfManager.GetDecoration(Marble)!.cost.amount + 1000);
        Choose(Marble);
        var place = Hall.curDecorateContainerID;
        game.Tap("tool(Clone)/Set");
        game.Run(1f);
        // Nothing may be laid while the question is open; the first button then confirms it.
        Assert.NotEqual(Marble, Floor[place]);
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal(Marble, Floor[place]);
        MarketNotifications.RaiseDecorateEditorMode(false);
    }

    [Fact]
    public void ThePlayerCannotLeaveForTheFarmWhileDecorating()
    {
        Choose(Mint);
        // The button to leave is still sliding out of view.
        MarketHud.Instance!.OnBack();
        Assert.False(CloudTransition.flag);
        game.Tap("tool(Clone)/Close");
        game.Run(1f);
    }

    /// <summary>Keys answer while the buttons are away, so that the player still finds the way to a neighbour.</summary>
    [Fact]
    public void VisitingANeighbourEndsDecorating()
    {
        WQUIManager.Instance!.OpenCustomDialog<MarketDecoratePanel>();
        game.Tap("MarketDecoratePanel(Clone)/Card(Clone)");
        game.WaitFor("tool(Clone)");
        game.Run(1f);
        // The visit starts while a decoration is still in hand and must not be refused because of
        // that.
        Assert.True(MarketVisitOthersManager.Visit((ulong)MarketConfManager.instance!.lstPlayersConf[0].uid, VisitFocusArea.Market));
        game.WaitFor("Market_HUD(Clone)/Home");
        game.Run(3f);
        Assert.Equal(1f, Clock.TimeScale);
        game.Tap("Market_HUD(Clone)/Home");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        // Coming home must not bring the tools back.
        Assert.Null(game.Find("tool(Clone)"));
    }

    /// <summary>The map's key also works while the buttons are away.</summary>
    [Theory]
    [InlineData("Farm")]
    [InlineData("Orders")]
    public void APlaceOnTheMapEndsDecorating(string place)
    {
        Choose(Mint);
        game.Run(1f);
        WQUIManager.Instance!.OpenDialogByName("Map");
        game.Tap("Map(Clone)/" + place);
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(3f);
        // Closes whatever the chosen place has opened, so that the way back to the market can be
        // tapped.
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
        game.Run(1f);
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        Assert.Null(game.Find("tool(Clone)"));
    }

    /// <summary>The book's key works, too, and its tasks lead to shelves, which can't be tapped while the player decorates.</summary>
    [Fact]
    public void ATaskThatLeadsThroughTheMarketEndsDecorating()
    {
        Choose(Mint);
        game.Run(1f);
        MarketWay.ToEmptyShelf.Lead();
        game.Run(1f);
        // Tapping the shelf and its menu works only if the mode has really ended, so these taps
        // are the check.
        game.Tap("Shelves/Shelf1001");
        game.Tap("menu(Clone)/Restock");
        game.Tap("RestockPanel(Clone)/Close");
        game.Run(1f);
    }

    /// <summary>Time stands still in the hall, and a window that waits for it could never be closed.</summary>
    [Fact]
    public void ALuckyDrawEndsWhileThePlayerDecorates()
    {
        Choose(Mint);
        game.Run(1f);
        WQUIManager.Instance!.OpenCustomDialog<TotalLuckDrawDialog>();
        game.Tap("TotalLuckDraw(Clone)/Pages/Common/Once");
        // The draw must come to its end although TimeScale is 0, or the taps below would find
        // nothing.
        game.Run(4f);
        game.Tap("LuckDrawBook(Clone)");
        game.Tap("LuckDrawResult(Clone)/OK");
        // Meanwhile, people come who would then stand in the way.
        game.Run(60f);
        game.Tap("TotalLuckDraw(Clone)/Pages/Common/Close");
        game.Run(1f);
        // The mode outlasts the draw, so time still stands still. Buyers may exist by now, but no
        // part of them may be drawn.
        Assert.Equal(0f, Clock.TimeScale);
        Assert.DoesNotContain(SceneObject.FindAll<MarketNpcBuyer>(), static one => one.Owner.GetAllInChildren<Renderer>().Exists(static part => part.Enabled));
        game.Tap("tool(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void EscapeAnswersTheQuestionBeforeItEndsDecorating()
    {
        Choose(Terrazzo);
        game.Run(1f);
        game.Tap("tool(Clone)/All");
        game.WaitFor("DecorationConfirmDialog(Clone)");
        game.Run(1f);
        Assert.Equal(0f, Clock.TimeScale);
        // The first Escape closes only the question and keeps the tools; the second ends the mode.
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find("DecorationConfirmDialog(Clone)"));
        Assert.NotNull(game.Find("tool(Clone)"));
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find("tool(Clone)"));
    }

    [Fact]
    public void ChoosingAnotherDecorationReplacesTheFirstChoice()
    {
        Choose(Mint);
        Choose(4004);
        game.Run(0.5f);
        // The second choice replaces the tools of the first instead of adding another set. A
        // leftover set would also keep time from running again.
        Assert.Single(SceneObject.FindAll<MarketDecorateEditorTools>());
        game.Tap("tool(Clone)/Close");
        game.Run(1f);
        Assert.Empty(SceneObject.FindAll<MarketDecorateEditorTools>());
        Assert.Equal((DecorateMode.None, 1f), (SuperMarket.Instance!.curDecorateMode, Clock.TimeScale));
    }

    [Fact]
    public void APickedUpDecorationMovesOnlyWhenItsNewPlaceIsConfirmed()
    {
        const int Flower = 4004;
        InventoryHelper.Currency!.Add("coin", 5000, "");
        Choose(Flower);
        // A saved place is the thousands of its kind plus the number of the place, so place 2 for
        // a flower is 4002.
        var first = 4000 + Hall.curDecorateContainerID;
        Hall.setDecorationOne();
        game.Tap("tool(Clone)/Close");
        game.Run(1f);

        PickUp();
        game.Drag("Baijian/item(Clone)", new Vector2(200f, 0f));
        game.Tap("placement(Clone)/Cancel");
        game.Run(0.5f);
        // Cancel and Escape both put the flower back where it was, however far it was dragged.
        Assert.Equal([first], Places());

        PickUp();
        game.Drag("Baijian/item(Clone)", new Vector2(200f, 0f));
        game.Strike(Key.Escape);
        game.Run(0.5f);
        Assert.Null(game.Find("placement(Clone)"));
        Assert.Equal([first], Places());

        PickUp();
        game.Drag("Baijian/item(Clone)", new Vector2(200f, 0f));
        game.Tap("placement(Clone)/Keep");
        game.Run(0.5f);
        // There must still be one flower, but in another place.
        Assert.True(Places() is [var moved] && moved != first);

        PickUp();
        game.Tap("placement(Clone)/Store");
        game.Run(0.5f);
        Assert.Empty(Places());
        // Storing takes it out of the hall and keeps it for later. Gestures work again and the
        // marked spots are gone.
        Assert.Equal(1, Model.GetDecorateCount(Flower));
        Assert.True(SuperMarket.handleGesture);
        Assert.Null(SceneObject.FindActive("Spots"));

        static List<int> Places() => [.. Model.decorateLoadDatas.Where(static d => d.DecorateId == Flower).Select(static d => d.ContainerId)];

        void PickUp()
        {
            // Holding the flower for a second picks it up, which shows the placement buttons and
            // the free spots.
            game.Hold("Baijian/item(Clone)", 1f);
            game.WaitFor("placement(Clone)");
            game.Run(0.3f);
            Assert.NotNull(SceneObject.FindActive("Spots"));
        }
    }

    [Theory]
    [InlineData("tool(Clone)/Set")]
    [InlineData("tool(Clone)/Close")]
    [InlineData("placement(Clone)/Keep")]
    [InlineData("placement(Clone)/Cancel")]
    public void ADoubleClickOnTheButtonsOfADecorationHitsNothingBehindThem(string button)
    {
        InventoryHelper.Currency!.Add("coin", 5000, "");
        Choose(4004);
        // The placement buttons belong to a decoration that already stands, so these cases first
        // put one up and then pick it up. The others use the tools that Choose has opened.
        if (button.StartsWith("placement", StringComparison.Ordinal))
        {
            Hall.setDecorationOne();
            game.Tap("tool(Clone)/Close");
            game.Run(1f);
            game.Hold("Baijian/item(Clone)", 1f);
        }
        game.Run(1f);
        game.Tap(button);
        game.Run(0.1f);
        var hit = new List<string>();
        // Listens only during the second click, which lands where the first one hit the button. By
        // then the button may be gone, and the click must not reach what lies behind it.
        Pointer.Tapped += Note;
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        Pointer.Tapped -= Note;
        // Ends the mode before the check, so that a failure doesn't leave the tools open for the
        // next test.
        MarketNotifications.RaiseDecorateEditorMode(false);
        MarketDecorationSetting.CloseTool();
        game.Run(1f);
        Assert.Empty(hit);

        void Note(SceneObject thing) => hit.Add(thing.Name);
    }

    /// <summary>
    /// Does without the panel what picking a card there does: the decoration is announced first,
    /// then the mode is switched on.
    /// </summary>
    private static void Choose(int id)
    {
        MarketNotifications.RaiseMarketDecorateSelect(MarketConfManager.GetDecoration(id)!);
        MarketNotifications.RaiseDecorateEditorMode(true);
    }
}
