/*
 * Checks how touches are shared between dialogs and the market behind them, and when swipes, drags
 * and close buttons take effect. The tests use a started game that the whole class shares, so the
 * gesture listener, touch settings and quest states they change have to be put back. Listener can
 * take the place of the game's own gesture listener and notes what reaches the market, while other
 * tests call a button's handlers directly.
 */
using System.Numerics;

namespace Shopvane.FrameworkTests;

public sealed class DialogTouchTests(StartedGame started) : IClassFixture<StartedGame>, IDisposable
{
    private readonly GameDriver game = started.Play;
    private readonly Listener world = new();
    /// <summary>
    /// Read when the test instance is created, before a test can put its own listener in place, so
    /// that Dispose can give the game its listener back.
    /// </summary>
    private readonly IGestureListener? before = WQTouchManager.Instance!.CurrentListener;

    private static WQUIManager UI => WQUIManager.Instance!;

    public void Dispose()
    {
        UI.CloseAllDialogs(immediately: true);
        WQTouchManager.Instance!.CurrentListener = before;
    }

    [Fact]
    public void TouchesOutsideANoticeReachTheWorldAndOnlyATapClosesIt()
    {
        WQTouchManager.Instance!.CurrentListener = world;
        WQGenericDialog.Open("", "A message", "OK", null);
        game.Run(1f);
        game.TapAt(-330, 40);
        game.Run(1f);
        // This has to be checked before the notice is shown, because the list is never emptied and
        // the notice lets a tap through later on.
        Assert.DoesNotContain("WQTapEvent", world.Taken);
        Assert.False(UI.AnyOpenDialogs());

        ToasterHelper.ShowBuyoutToaster("A notice", "", () => 1, null, extraLowVersion: true);
        game.Run(1f);
        // The drag starts beside the notice, on its scrim. It reaches the market and leaves the
        // notice open, whereas the tap below reaches the market and closes it too.
        game.Drag("BuyoutNotice(Clone) (Dialog Scrim)", new Vector2(80f, 0f));
        game.Run(1f);
        Assert.Contains("WQDragEvent", world.Taken);
        Assert.True(UI.AnyOpenDialogs());
        game.TapAt(-330, 40);
        game.Run(1f);
        Assert.Contains("WQTapEvent", world.Taken);
        Assert.False(UI.AnyOpenDialogs());
    }

    /// <summary>
    /// A short swipe of 130 is enough to move on, and a long one of 300 still leads to the card at
    /// index 1 rather than past it.
    /// </summary>
    [Theory]
    [InlineData(-130f)]
    [InlineData(-300f)]
    public void ASwipeOverTheNewsLeadsToTheNextCard(float way)
    {
        var news = UI.OpenCustomDialog<MotdMainDialog>()!;
        news.Populate(WQProtoDatabase.All<ProtoMotd>().Take(4));
        game.Run(1f);
        game.Drag("MotdMain(Clone)/Strip", new Vector2(way, 0f));
        game.Run(2f);
        Assert.Same(news.SnappedPanel.Items[1], news.SnappedPanel.SelectedItem);
    }

    [Fact]
    public void ClosingAMessageKeepsATouchSettingThatChangedWhileItWasOpen()
    {
        var touches = WQTouchManager.Instance!;
        var inThisPlace = touches.guiTouchSwallow;
        var message = WQGenericDialog.Open("", "A message", "OK", null)!;
        // Changed while the message is open, so closing it must not bring back the value from
        // before it opened.
        touches.guiTouchSwallow = !inThisPlace;
        WQUIManager.CloseDialog(message.Owner, immediately: true);
        // Gives anything that follows the closing a little time to touch the setting before it is
        // checked.
        game.Run(0.2f);
        Assert.Equal(!inThisPlace, touches.guiTouchSwallow);
        touches.guiTouchSwallow = inThisPlace;
    }

    [Fact]
    public void ADragToCloseButtonIgnoresVeryShortDrags()
    {
        var dialog = WQGenericMultifunctionDialog.Open("", "", "OK")!.Owner;
        var button = dialog.Add<WQButtonCloseDialogExtent>();
        (button.trigger, button.dialogToClose) = (WQButtonTrigger.OnDrag, dialog);
        // Three units and a release leave the dialog open; six units and a release close it.
        button.OnDrag(new Vector2(3f, 0f));
        button.OnPress(false);
        Assert.False(dialog.Get<WQDialog>()!.IsClosing);
        button.OnDrag(new Vector2(6f, 0f));
        button.OnPress(false);
        Assert.True(dialog.Get<WQDialog>()!.IsClosing);
    }

    [Fact]
    public void TheCloseButtonDoesNothingWhileTheTutorialQuestIsRunning()
    {
        // The quest comes from the shared database, so its state has to be reset even when an
        // assertion fails; hence the finally block.
        var quest = WQProtoDatabase.GetDataByType<ProtoQuest>()!["QST_FTUE_Rangeland_04"];
        quest.runtimeState = ProtoQuestState.Active;
        try
        {
            var dialog = WQGenericMultifunctionDialog.Open("", "", "OK")!.Owner;
            var button = dialog.Add<WQButtonCloseDialogExtent>();
            button.OnClick();
            Assert.False(dialog.Get<WQDialog>()!.IsClosing);
            quest.runtimeState = ProtoQuestState.Complete;
            button.OnClick();
            Assert.True(dialog.Get<WQDialog>()!.IsClosing);
        }
        finally
        {
            quest.runtimeState = ProtoQuestState.Idle;
        }
    }

    /// <summary>Notes the gestures that begin in the market.</summary>
    private sealed class Listener : IGestureListener
    {
        public readonly List<string> Taken = [];

        public bool HandleGesture(WQGestureEvent gesture)
        {
            // Gestures that began on nothing, or outside the market, are not noted, yet they are
            // answered with true like the others.
            if (gesture.StartedOn?.GetInParents<SuperMarket>() != null)
                Taken.Add(gesture.GetType().Name);
            return true;
        }
    }
}
