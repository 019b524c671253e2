/*
 * Plays the farm through the driver's taps, drags, wheel turns and timed frames, then checks where
 * the camera looks, which windows opened and where things ended up. The class fixture hands the
 * same started game to the tests of this class, so camera, windows and moved items carry over
 * between them. Tests therefore go to the farm themselves, and many finish with LeaveTheFarm,
 * which returns to the market and checks that no errors were collected. Goto runs a quest link by
 * its function name, and AssertShown compares the camera's focus with a place on the ground.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>A walk over the farm with one finger and the wheel.</summary>
public sealed class FarmTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Looked up at each use, so it is the controller that is current at that moment, also after
    /// the game has restarted.
    /// </summary>
    private static WQRtsCameraController Eye => WQRtsCameraController.Instance!;

    [Fact]
    public void DataExpressionsCanReadThePlayersFlagsAndBuildings()
    {
        Assert.True(ExperimentManager.Instance!.IsExperimentPulled("shopm_midleveldialog"));
        InventoryHelper.SetFlag("one oven more", 2);
        InventoryHelper.SetFlag("no oven more", 1);

        // Tokens stand in postfix order: the arguments, their count, the function's name, then the
        // call. Here the count is 0; canPurchaseFGWP below gets 2, for the flag and the building.
        // A leading apostrophe marks a text.
        Assert.Equal(50f, Evaluate("0", "getVaultLimit", "()"));
        Assert.Equal(true, Evaluate("'Pastry_Oven_01", "1", "isConstructionComplete", "()"));
        // A building that does not exist gives a plain false, not null or an exception.
        Assert.Equal(false, Evaluate("'Nobody_Built_This", "1", "isConstructionComplete", "()"));
        // Both purchase checks name the same building, so only the flag's value, 2 here and 1 in
        // the next line, decides between true and false.
        Assert.Equal(true, Evaluate("'one oven more", "'Pastry_Oven_01", "2", "canPurchaseFGWP", "()"));
        Assert.Equal(false, Evaluate("'no oven more", "'Pastry_Oven_01", "2", "canPurchaseFGWP", "()"));

        static object? Evaluate(params string[] tokens) => new ProtoExpression { rpnStream = tokens }.RPNEvaluate();
    }

    [Fact]
    public void TheFarmsEdgeCanAlsoBeSeenInAWindowOnHalfTheScreen()
    {
        game.GoToTheFarm();
        var edge = FindEdge();
        game.Resize(960, 1080);
        // The edge is a place on the ground, not a pixel, so it may differ by no more than 10
        // units although the window's shape has changed.
        Assert.Equal(edge, FindEdge(), 10f);
        // Later tests share this window and camera, so both get a usual size and view again.
        game.Resize(1280, 720);
        Eye.ShowStart();

        float FindEdge()
        {
            // The pan is far longer than needed, so the camera stops at its own limit and the
            // result does not depend on where it stood before.
            Eye.Pan(new Vector2(5000f, 0f));
            return WQTouchManager.GroundPositionFromScreen(new Vector2(Screen.Width, Screen.Height / 2f)).X;
        }
    }

    [Fact]
    public void TheViewOfTheFarmFollowsFingersWheelAndKeys()
    {
        game.GoToTheFarm();

        // The land follows the finger, and glides on a little after it is lifted.
        var before = Eye.Owner.Position.X;
        // The finger goes left and the land with it, so the camera's X has to grow.
        game.Drag("Pastry_Oven_01", new Vector2(-150f, 0f));
        // Read before any further time passes, which separates the drag itself from the glide
        // after it.
        var lifted = Eye.Owner.Position.X;
        game.Run(1f);
        Assert.True(before < lifted && lifted < Eye.Owner.Position.X);

        var distance = Eye.GetPerspectiveDistance();
        game.Wheel("Dairy_01", 1f);
        game.Run(1f);
        Assert.True(Eye.GetPerspectiveDistance() < distance - 20f);

        // A swipe over a trackpad zooms out, and runs on by itself without any effect.
        var pitch = Eye.Owner.Euler.X;
        // Imitates a trackpad's fading run: 59 events at 60 a second, shrinking from 1 to about
        // 0.05 and adding up to some 19 turns of the wheel.
        for (var turn = 1f; turn > 0.05f; turn *= 0.95f)
        {
            InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(Screen.Width * 0.55f, Screen.Height * 0.45f), Delta: -turn));
            game.Run(1f / 60f);
        }
        AssertFarthest();

        // A key that is held for too long has no further effect, either.
        game.Wheel("Dairy_01", 1f);
        game.Run(1f);
        InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Key.Minus));
        game.Run(2f);
        InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: Key.Minus));
        game.Run(0.5f);
        AssertFarthest();

        // Nor has the end of a quick pinch.
        game.Wheel("Dairy_01", 1f);
        game.Run(1f);
        // Twelve frames bring the fingers from 400 to 70 pixels apart, so the pinch is still
        // moving fast when it ends.
        for (var gap = 400f; gap > 40f; gap -= 30f)
        {
            // The fingers lie half a gap to either side of the middle: at a gap of 400, 200 pixels
            // to the left and to the right.
            for (var finger = 0; finger < 2; finger++)
                InputQueue.Add(new InputEvent(InputKind.Finger, new Vector2(Screen.Width / 2f + (finger - 0.5f) * gap, Screen.Height / 2f), finger));
            game.Run(1f / 60f);
        }
        for (var finger = 0; finger < 2; finger++)
            InputQueue.Add(new InputEvent(InputKind.FingerUp, Button: finger));
        game.Run(0.5f);
        AssertFarthest();

        // Zooming out beyond the farthest view shows the horizon for a moment.
        for (var i = 0; i < 12 && !Eye._cameraBeautyMode!.Enabled; i++)
        {
            // One turn may not be enough, so up to twelve follow, a tenth of a second apart, until
            // the mode comes on.
            game.Wheel("Dairy_01", -1f);
            game.Run(0.1f);
        }
        game.Run(1f);
        // A smaller pitch means a flatter look over the land. Four seconds later it must be back
        // within a tenth of a degree.
        Assert.True(Eye.Owner.Euler.X < pitch - 3f);
        game.Run(4f);
        Assert.Equal(pitch, Eye.Owner.Euler.X, 0.1f);

        var dairy = game.WaitFor("Dairy_01");
        // Even then, the camera can be sent to a building.
        Eye._cameraBeautyMode!.Enabled = true;
        // Gives the mode time to take hold of the camera, so that the focus call has to win
        // against it.
        game.Run(1.5f);
        Eye.FocusAtLocation(dairy.Position, 0f, null, 1f);
        game.Run(4f);
        AssertShown(dairy.Position);
        LeaveTheFarm();

        // Besides the distance, this requires the horizon view to be off: input that merely runs
        // on at the limit must not set it off.
        static void AssertFarthest()
        {
            Assert.Equal(Eye.maxPerspectiveDistance, Eye.GetPerspectiveDistance(), 1f);
            Assert.False(Eye._cameraBeautyMode!.Enabled);
        }
    }

    [Fact]
    public void ATappedWorkshopMovesSoundsAndOpens()
    {
        var heard = new List<string>();
        TapReactionSound.OnPlaySound += heard.Add;
        game.GoToTheFarm();
        var dairy = game.WaitFor("Dairy_01");
        var size = dairy.LocalScale;
        game.Tap("Dairy_01");
        game.Run(0.1f);
        // Measured while the workshop is still bouncing. A second later the scale has to match the
        // first value again, so repeated taps cannot make the building grow or shrink.
        Assert.NotEqual(size, dairy.LocalScale);
        Assert.Equal(["sndTap"], heard);
        game.Run(1f);
        Assert.Equal(size, dairy.LocalScale);
        // LeaveTheFarm taps a button of the farm's own display, so the window is closed first.
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(1f);
        LeaveTheFarm();
    }

    [Fact]
    public void QuestLinksLeadToBuildingsGoodsAndLand()
    {
        game.GoToTheFarm();
        Goto("gotoBuilding", "Pastry_Oven_01");
        AssertShown(game.Find("Pastry_Oven_01")!.Position);
        game.Run(1f);
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(1f);
        // Goods lead to the workshop that makes them: the cheese opens the window titled Dairy.
        Goto("gotoCrafting", "Cheese_01");
        Assert.Equal("Dairy", game.Text("Crafting(Clone)/Title"));
        game.Tap("Crafting(Clone)/Corner/Close");
        game.Run(1f);
        var shining = new List<string?>();
        // Single also fails if more than one plot is lit. A null set, which puts the light out, is
        // noted as null.
        void Note(HashSet<string>? plots) => shining.Add(plots?.Single());
        WQGameNotifications.LandExpansionHighlight += Note;
        Goto("gotoLandExpansion", "0,0");
        AssertShown(new Vector3(180f, 0f, 180f));
        // The player owns this land already, so its light goes out.
        game.WaitFor(() => shining.Count > 1, "the view never arrives");
        Assert.Equal(["0,0", null], shining);
        // The event is static and would go on calling this test's handler.
        WQGameNotifications.LandExpansionHighlight -= Note;
        Goto("gotoBuilding", "Gazebo_01");
        game.Tap("Market(Clone)/Window/Close");
        game.Run(1f);
        Goto("gotoCrafting", "Wheat_01");
        // Wheat grows on a field, so no window is expected: an arrow has to point at one of the
        // crops, and that crop must be near the middle of the view.
        Assert.Contains(
            WQEntitiesManager.GetWorldEntitiesByProtoId("Wheat_Crop_01"),
            static field => BouncyArrow.Target == field && LessonOverlay.DistanceFromMiddle(field) < 0.4f);
        // Unknown goods still count as handled, since Goto demands true.
        Goto("gotoCrafting", "nothing");
        Goto("gotoInventory");
        // The link takes no arguments; one too many is refused with an exception, which Goto lets
        // through.
        Assert.Throws<ArgumentException>(() => Goto("gotoInventory", "nothing"));
        LeaveTheFarm();
    }

    [Fact]
    public void TouchInputIsBlockedOnlyWhileTheGameMovesTheFarmsCamera()
    {
        var arrived = 0;
        // In the market the farm's camera doesn't move, so touches aren't blocked.
        GameActionUtils.PanCameraUninterrupted(Vector3.Zero, 0f, () => arrived++);
        Assert.True(WQTouchManager.Instance!.ProcessInput);
        game.GoToTheFarm();
        GameActionUtils.PanCameraUninterrupted(new Vector3(400f, 0f, 0f), 0f, () => arrived++);
        GameActionUtils.PanCameraUninterrupted(new Vector3(-400f, 0f, 0f), 0f, () => arrived++);
        // Two of three calls have reported back, which fits the market's and the first pan on the
        // farm, ended by the second. The second is still under way and keeps touches blocked.
        Assert.Equal((2, false), (arrived, WQTouchManager.Instance.ProcessInput));
        game.Run(0.1f);
        // Another request for the camera ends the running pan at once: its callback comes and
        // touches work again before any frame has passed. A callback left out here would leave the
        // player locked out.
        WQRtsCameraController.FocusCameraAt(Vector3.Zero, null);
        Assert.Equal((3, true), (arrived, WQTouchManager.Instance.ProcessInput));
        game.Run(2f);
        LeaveTheFarm();
    }

    [Fact]
    public void HoldingAnItemLetsThePlayerMoveItToFreeGround()
    {
        game.GoToTheFarm();
        var watched = new List<WQGestureEvent>();
        PlayStateTapGestureHandler.Instance.hanlers += watched.Add;
        var hay = game.WaitFor("Haystack_01");
        var home = hay.Position;
        // Looks 200 units to the left of the hay, which leaves it beside the middle of the view.
        // The drags below are in pixels and depend on this place and distance.
        Eye.FocusAtClampedLocation(home with { X = home.X - 200f }, 1400f);
        game.Run(3f);
        var light = 0;
        var events = hay.Get<EventComponent>()!;
        // Begin adds one and end takes one away, so 1 means lit exactly once and 0 means that each
        // begin has had its end.
        events.AddListener(TouchEvent.TINT_BEGIN_EVENT, _ => light++);
        events.AddListener(TouchEvent.TINT_END_EVENT, _ => light--);

        game.Tap("Haystack_01");
        Assert.True(SceneObject.FindFirst<TouchInteractionFeedback>()!.FingerParticle!.IsPlaying);
        game.Run(1f);
        Assert.Equal(1, light);
        game.Hold("Haystack_01", 1.6f);
        // The hold turns the tap's light off as the item starts to be moved.
        Assert.Equal(0, light);
        Assert.Contains(watched, static gesture => gesture is WQHoldEvent);
        game.Drag("Haystack_01", new Vector2(-170f, 0f));
        // At this spot there is no Confirm to tap, only Cancel, which has to bring the hay back to
        // exactly where it was.
        Assert.Null(game.Find("Placement_HUD(Clone)/Confirm"));
        game.Tap("Placement_HUD(Clone)/Cancel");
        game.WaitFor("Farm_HUD(Clone)/Market");
        Assert.Equal(home, hay.Position);

        game.Hold("Haystack_01", 1.6f);
        // Dragging beside the hay moves the land.
        var eye = Eye.Owner.Position.X;
        // This finger moves right, so the camera goes left, while the hay is still waiting to be
        // placed.
        game.Drag("Order_Board_01", new Vector2(60f, 0f));
        Assert.True(Eye.Owner.Position.X < eye);
        game.Drag("Haystack_01", new Vector2(110f, 0f));
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        Assert.Equal(home + new Vector3(90f, 0f, 0f), hay.Position);
        // A save that stayed paused after the move would lose the new place, which the restart
        // below checks.
        Assert.False(WQGameManager.UserBlobSavePaused);

        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        // Looked up again because the restarted game has to supply its own hay; Single also shows
        // that the move left no second one behind.
        Assert.Equal(home + new Vector3(90f, 0f, 0f), WQEntitiesManager.GetWorldEntitiesByProtoId("Haystack_01").Single().Position);
    }

    [Theory]
    [InlineData("Confirm")]
    [InlineData("Cancel")]
    public void ADoubleClickOnTheButtonsOfAMovedItemHitsNothingBehindThem(string button)
    {
        game.GoToTheFarm();
        Eye.FocusAtClampedLocation(game.WaitFor("Haystack_01").Position, 1400f);
        game.Run(3f);
        var taps = 0;
        // Counts the taps that get through to the farm itself. The second click would make it 1 if
        // it passed.
        PlayStateTapGestureHandler.Instance.hanlers += gesture => taps += gesture is WQTapEvent ? 1 : 0;
        game.Hold("Haystack_01", 1.6f);
        game.Tap("Placement_HUD(Clone)/" + button);
        game.Run(0.1f);
        // Clicks again where the pointer was left, on whatever is there a tenth of a second after
        // the button was used.
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        game.WaitFor("Farm_HUD(Clone)/Market");
        Assert.Equal(0, taps);
    }

    /// <summary>
    /// Covers a press that is still too short and one that has just lasted long enough to begin a
    /// move.
    /// </summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(HoldToEdit.HoldSeconds)]
    public void APressEndsWhenAnotherWindowComesToTheFront(float seconds)
    {
        game.GoToTheFarm();
        Eye.FocusAtClampedLocation(game.WaitFor("Haystack_01").Position, 1400f);
        game.Run(3f);
        game.Grab("Haystack_01");
        game.Run(seconds);
        App.Focus(false);
        // The finger is still down. Waiting the full time once more would let a press that had not
        // ended turn into a move.
        game.Run(HoldToEdit.HoldSeconds);
        // Otherwise, the game would no longer be saved.
        Assert.False(WQTouchManager.isProcessEvent);
        Assert.IsNotType<EditState>(WQGameStateManager.Instance!.CurrentState);
        App.Focus(true);
        // Lifted only after the window is back in front, so the late release must do no harm
        // either.
        game.LetGo();
        LeaveTheFarm();
    }

    [Fact]
    public void GoodsCollectedForTheBarnFlyToTheStorageSign()
    {
        game.GoToTheFarm();
        var had = InventoryHelper.Currency!.GetCount("Planks_01");
        var pickup = WQUIManager.Instance!.CreateDooberForResource("Planks_01", 3, new Vector3(-400f, 0f, -100f), 0f);
        game.Run(1f);
        pickup.Get<WQDoober>()!.Collect();
        // Catches the icon late in its flight but before it is gone. If the flight's length
        // changes, this time has to change with it.
        game.Run(0.68f);
        // Icon and sign may be drawn by different cameras, so each is turned into screen pixels by
        // the camera for its own layer before they are compared.
        var reached = Camera.Showing(pickup.Layer)!.WorldToScreen(pickup.Find("Icon")!.Position);
        var sign = game.Find("Farm_HUD(Clone)/Storage")!;
        var storage = Camera.Showing(sign.Layer)!.WorldToScreen(sign.Position);
        Assert.True(Vector2.Distance(new Vector2(reached.X, reached.Y), new Vector2(storage.X, storage.Y)) < 200f);
        game.Run(1f);
        Assert.Equal(had + 3, InventoryHelper.Currency.GetCount("Planks_01"));
        LeaveTheFarm();
    }

    private void LeaveTheFarm()
    {
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>
    /// The link has to report true. The second that follows gives the camera and windows time to
    /// move, so callers can check the outcome directly.
    /// </summary>
    private void Goto(string way, params object?[] args)
    {
        Assert.Equal(true, ProtoExpression.FunctionTable[way](args));
        game.Run(1f);
    }

    /// <summary>
    /// Heights are left out, as the focus is a point on the ground; up to 60 units of distance
    /// still count as shown.
    /// </summary>
    private static void AssertShown(Vector3 place)
    {
        var focus = WQRtsCameraController.GetCameraFocus(Vector3.Zero);
        Assert.True(Vector3.Distance(focus, place with { Y = 0f }) < 60f, $"{focus} for {place}");
    }
}
