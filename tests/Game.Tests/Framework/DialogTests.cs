/*
 * Drives dialogs, notices, locked panels, scrolling lists and menus through simulated taps in a
 * started interface, and checks what stays open and which callbacks run. The interface is shared
 * by the tests of the class, while xUnit builds a new instance, and so a new log, for each test. A
 * typical test opens something, lets game time pass with Run, taps, lets time pass again and then
 * looks at the log or the open dialogs. Time matters because a tap that comes too soon after
 * opening is ignored. Dispose brings the shared interface back to rest for the next test.
 */
using System.Numerics;

namespace Shopvane.FrameworkTests;

public sealed class DialogTests(StartedInterface started) : IClassFixture<StartedInterface>, IDisposable
{
    private readonly GameDriver game = started.Play;
    private readonly List<string> log = [];

    private static WQUIManager UI => WQUIManager.Instance!;

    /// <summary>
    /// The fixture outlives the test, so a dialog or notice left open would take the next test's
    /// taps. Two seconds of game time follow the closing, and errors gathered until then are taken
    /// out so that they are not blamed on the next test.
    /// </summary>
    public void Dispose()
    {
        UI.CloseAllDialogs(immediately: true);
        WQToaster.DismissAllToasters();
        game.Run(2f);
        game.TakeErrors();
    }

    [Fact]
    public void TheNewestDialogIsInFrontAndTappingBesideItClosesOnlyThatOne()
    {
        var first = WQGenericMultifunctionDialog.Open("First", "", "OK")!;
        WQGenericDialog.Open("Second", "", "OK", null, () => log.Add("cancelled"));
        // Right after a dialog opens, a tap beside it is ignored: it may be the second half of a double click.
        game.TapAt(-600, 0);
        // One second is long enough for the next tap beside the dialog to count.
        game.Run(1f);
        // Depths are capped at 100, so the expected pair means that the older dialog lies at least
        // 100 behind, however far exactly, and the newest lies at 0.
        Assert.Equal([100f, 0f], UI.GetOpenDialogs().Select(d => MathF.Min(100f, d.dialogContainer!.LocalPosition.Z)));
        game.TapAt(-600, 0);
        game.Run(1f);
        Assert.Equal(["cancelled"], log);
        // The owners are compared because the list holds a different component of the same object
        // than the one Open returned.
        Assert.Same(first.Owner, Assert.Single(UI.GetOpenDialogs()).Owner);
        // Unlike the second dialog, this one stays open when the player taps beside it; only its
        // button closes it.
        game.TapAt(-600, 0);
        game.Run(1f);
        Assert.True(UI.AnyOpenDialogs());
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.False(UI.AnyOpenDialogs());
    }

    [Fact]
    public void AQuestionsActionRunsOnlyWhenThePlayerConfirms()
    {
        var languages = new SceneObject("Languages");
        languages.Add<LanguageMgr>();
        languages.Add<LanguageConfManager>();
        // Confirming has to come last. The log is checked for being empty before each answer, so
        // the second and third rounds also prove that tapping beside the question and pressing the
        // second button sold nothing.
        Action[] answers = [() => game.TapAt(-600, 0), () => game.Tap("GenericDialog(Clone)/Second"), () => game.Tap("GenericDialog(Clone)/First")];
        foreach (var answer in answers)
        {
            Question.Ask("Sell?", "It is gone then.", () => log.Add("sold"));
            game.Run(1f);
            Assert.Empty(log);
            answer();
            game.Run(1f);
            Assert.False(UI.AnyOpenDialogs());
        }
        Assert.Equal(["sold"], log);
        EngineObject.Destroy(languages);
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.4f, false)]
    public void AWindowThatOpensByItselfTakesNoClickBeforeItCanBeSeen(float seconds, bool isOpen)
    {
        // Two seconds without a tap go by first, so the dialog cannot pass for the result of a
        // recent click.
        game.Run(2f);
        WQGenericDialog.Open("Welcome back", "", "OK", null);
        game.Run(seconds);
        // The same tap closes the dialog 0.4 seconds after opening but is ignored after 0.1
        // seconds.
        game.TapAt(0f, -102f);
        game.Run(1f);
        Assert.Equal(isOpen, UI.AnyOpenDialogs());
    }

    /// <summary>A slow second click in the same place was meant for what has opened the window.</summary>
    [Theory]
    [InlineData(-600f, 0.8f, true)]
    [InlineData(600f, 0.8f, false)]
    [InlineData(-600f, 1.1f, false)]
    public void ASecondClickDoesNotCloseTheWindowThatTheFirstHasOpened(float x, float seconds, bool isOpen)
    {
        // This click stands for the one that opened the window. A second click at -600 is ignored
        // after 0.8 seconds but closes the window after 1.1, while a click at 600 already counts
        // after 0.8, so both place and time decide.
        game.TapAt(-600f, 0f);
        WQGenericDialog.Open("The barn", "", "OK", null);
        game.Run(seconds);
        game.TapAt(x, 0f);
        game.Run(1f);
        Assert.Equal(isOpen, UI.AnyOpenDialogs());
    }

    [Fact]
    public void QueuedDialogsOpenOneAtATimeAndAMissingOneIsSkipped()
    {
        var template = UI.GetCustomDialogTemplate<WQGenericMultifunctionDialog>();
        UI.QueueDialog(template, _ => log.Add("first"));
        // A null template must neither stop the queue nor run its callback, so "missing" may not
        // turn up in the log.
        UI.QueueDialog(null, _ => log.Add("missing"));
        UI.QueueDialog(template, _ => log.Add("second"));
        game.Run(1f);
        Assert.Equal(["first"], log);
        // Only closing the first dialog lets the queue go on; the second before it had been held
        // back for a whole second.
        WQUIManager.CloseDialog(UI.GetOpenDialogs()[0].Owner);
        game.Run(1f);
        Assert.Equal(["first", "second"], log);
        Assert.Single(UI.GetOpenDialogs());
    }

    [Fact]
    public void DialogsRequestedWhileOneIsOpenWaitUntilItClosesAndTheyAreReady()
    {
        var isReady = false;
        var waiting = DialogManager.Instance!;
        // With no dialog open the action runs immediately, even though its condition returns
        // false.
        waiting.Add(() => log.Add("at once"), () => false);
        WQGenericMultifunctionDialog.Open("Open", "", "OK");
        waiting.Add(() => log.Add("ready"), () => isReady);
        waiting.Add(() => log.Add("free"));
        // Three seconds are not enough for either request, because the open dialog holds back even
        // the one without a condition.
        game.Run(3f);
        Assert.Equal(["at once"], log);
        UI.CloseAllDialogs(immediately: true);
        // No frame runs between closing and this check, so "free" is started by the closing
        // itself. It also overtakes "ready", which was added earlier but whose condition is still
        // false.
        Assert.Equal(["at once", "free"], log);
        isReady = true;
        // Nothing closes this time, so the waiting request has to notice by itself, as time
        // passes, that its condition has become true.
        game.Run(1.5f);
        Assert.Equal(["at once", "free", "ready"], log);
    }

    [Fact]
    public void NoticesAppearOneAtATimeAndClosingADialogDismissesThem()
    {
        var first = ToasterHelper.ShowInfoToaster("First", 1f)!;
        var second = ToasterHelper.ShowInfoToaster("Second", 1f)!;
        Assert.Same(first, WQToaster.ActiveToaster);
        // At 0.9 seconds the first notice, shown for one second, is still up and the second has to
        // stay inactive. One second later the second has taken its place.
        game.Run(0.9f);
        Assert.False(second.Owner.Active);
        game.Run(1f);
        Assert.Same(second, WQToaster.ActiveToaster);
        ToasterHelper.ShowInfoToaster("Third", 1f);
        game.Run(0.1f);
        WQGenericMultifunctionDialog.Open("Open", "", "OK")!.Close();
        game.Run(0.8f);
        // Neither "Second", which was showing, nor "Third", which was still waiting, may be active
        // after the dialog has closed.
        Assert.Null(WQToaster.ActiveToaster);
    }

    [Fact]
    public void ALockedFeatureShowsTheLevelThatUnlocksIt()
    {
        // The level given as the first argument has to end up in the text of the panel, which is
        // why 7 is expected again below.
        GenericLockedPanel.SpawnGenericLockedDialog(
            7, "Wholesaler", "Wholesaler_Locked_UnlockLevel", "Wholesaler_Locked_Text", GenericLockedPanel.IconType.SharpEyeSam);
        Assert.Equal("Opens at level 7", game.Text("LockedPanel(Clone)/Level/Text"));
        game.Tap("LockedPanel(Clone)/OK");
        game.Run(1f);
        Assert.False(UI.AnyOpenDialogs());
    }

    [Fact]
    public void SpendingALargeSumRequiresConfirmation()
    {
        var purse = new SceneObject("Purse");
        var inventory = purse.Add<WQInventory>();
        var experiments = purse.Add<ExperimentManager>();
        InventoryHelper.ConfirmCurrencyDeduction("key", 25, inventory, () => log.Add("unasked"), true);
        // Variant 2 switches the question on. Before it, spending 25 keys went through unasked;
        // after it, 5 keys still do, but 25 wait for the tap on the button that shows the price.
        experiments.RestoreFromBlobData(new OrderedMap { ["shopm_key_spend_confirmation"] = "2" });
        InventoryHelper.ConfirmCurrencyDeduction("key", 5, inventory, () => log.Add("small"));
        InventoryHelper.ConfirmCurrencyDeduction("key", 25, inventory, () => log.Add("confirmed"), true);
        game.Run(1f);
        Assert.Equal(["unasked", "small"], log);
        Assert.Equal("25", game.Text("BuyoutNotice(Clone)/Buy"));
        game.Tap("BuyoutNotice(Clone)/Buy");
        game.Run(1f);
        Assert.Equal(["unasked", "small", "confirmed"], log);
        experiments.RestoreFromBlobData(null);
        EngineObject.DestroyNow(purse);
    }

    [Fact]
    public void AListScrollsEvenBetweenItsCardsAndSpringsBackIntoView()
    {
        var dialog = UI.OpenDialogByName("restock")!;
        var cards = dialog.Find("List/Cards")!;
        // Cards are 150 wide and stand 200 apart, which leaves gaps of 50 that must scroll the
        // list as well.
        for (var i = 0; i < 8; i++)
            new SceneObject("Card", cards) { LocalPosition = new Vector3(i * 200f, 0f, 0f), LocalScale = new Vector3(150f, 190f, 1f) }.Add<ColorBox>();
        game.Run(1f);
        var start = cards.LocalPosition.X;
        game.Wheel("List", -3f);
        game.Run(1f);
        Assert.InRange(cards.LocalPosition.X, start - 400f, start - 100f);
        // The wheel has moved the list by 400 at most, so dragging it back by 600 pulls it beyond
        // its start, and it has to spring back to within 20 of it.
        game.Drag("List", new Vector2(600f, 0f));
        game.Run(2f);
        Assert.Equal(start, cards.LocalPosition.X, 20f);
    }

    [Fact]
    public void AMenuOpensWhereThereIsRoomAndClosesWhenAnEntryIsTapped()
    {
        var area = UI.CreateUIElement(new SceneObject("Area"));
        var bounds = area.Add<WQContextMenuBounds>();
        (bounds.UpperLeftLimit, bounds.LowerRightLimit) = (At(-300f, 200f), At(300f, -200f));
        var menu = EngineObject.Instantiate(Assets.Load<WQContextMenu>("ui/menus/context-menu")!, area);
        WQContextMenuItem? tapped = null;
        menu.AddItem("coin", "OK").Clicked += item => tapped = item;
        menu.AddItem("gem", "RetryButton");
        menu.Show(At(100f, -80f));
        // There is no room below or to the right, so the menu opens above the button and to its left.
        Assert.True(Vector3.Distance(new Vector3(100f, -80f + 116f, menu.Owner.LocalPosition.Z), menu.Owner.LocalPosition) < 0.01f);
        Assert.Equal(new Vector2(240f, 116f), new Vector2(menu.Background.LocalScale.X, menu.Background.LocalScale.Y));
        game.Run(0.1f);
        game.Tap("ContextMenu(Clone)/ContextMenuItem(Clone)#2");
        // The handler belongs to the first entry only, so tapping the second must leave this null
        // and still close the menu.
        Assert.Null(tapped);
        // The variable still holds a reference. The comparison is true because the engine's
        // objects equal null once they are destroyed, which Assert.Null would not see.
        Assert.True(menu == null);
        EngineObject.DestroyNow(area);

        SceneObject At(float x, float y) => new("Place", area) { LocalPosition = new Vector3(x, y, 0f) };
    }
}
