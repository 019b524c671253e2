/*
 * Sends taps, drags and pinches to a small world and checks which object reacts and where the
 * camera ends up. Put creates touchable boxes whose Reaction notes its name in heard, so the order
 * of that list shows who was asked. Tap aims at an object's place on the screen, and Drag feeds
 * the camera one gesture and one frame. Frames moves the clock and the app together, which makes
 * glides and camera moves repeatable.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>The farm's world under a camera that looks down at 45 degrees.</summary>
public sealed class WorldTouchTests : IDisposable
{
    private readonly ManualClock clock = new(new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc));
    private readonly List<string> heard = [];
    private readonly WQRtsCameraController camera;
    private readonly EntityTouchController world;

    /// <summary>
    /// Notes its name even when it refuses, so a test can see that it was asked. It accepts nothing
    /// but taps, so a drag is refused even with takes set.
    /// </summary>
    private sealed class Reaction : WQTouchBehavior
    {
        public bool takes = true;
        public Action<string>? tell;

        public override bool OnTouch(WQGestureEvent gesture)
        {
            tell?.Invoke(Owner.Name);
            return takes && gesture is WQTapEvent;
        }
    }

    public WorldTouchTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Clock.Source = clock;
        WQObstructionManager.WORLD_MAX_EDGE_X = WQObstructionManager.WORLD_MAX_EDGE_Y = 40;
        new SceneObject("Touch").Add<WQTouchManager>();
        // From a height of 1000 at 45 degrees, the view meets the ground 1000 units ahead, at z =
        // 900. The tests place their objects around that point.
        var view = new SceneObject("Camera") { LocalPosition = new Vector3(900f, 1000f, -100f), LocalEuler = new Vector3(45f, 0f, 0f) };
        view.Add<Camera>().orthographic = false;
        camera = view.Add<WQRtsCameraController>();
        (camera.minPerspectiveDistanceTablet, camera.maxPerspectiveDistanceTablet) = (1000f, 2000f);
        world = new SceneObject("World").Add<WQEntitiesManager>().Owner.Add<EntityTouchController>();
        world.touchFeedback = world.Owner.Add<TouchInteractionFeedback>();
        Frames();
    }

    /// <summary>
    /// A new instance is made for each test, so the app is shut down here before the next
    /// constructor begins it again.
    /// </summary>
    public void Dispose()
    {
        App.Shutdown();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void ATapGoesToTheNearestObjectThatTakesIt()
    {
        var far = Put("Far", new Vector3(900f, 0f, 920f));
        // This box covers the line of sight to Far: the ray from the camera to z = 920 passes
        // height 60 at about z = 859, within the box's 800 to 880. Other tests use the same two
        // places for one object in front of another.
        var near = Put("Near", new Vector3(900f, 60f, 840f));
        near.takes = false;

        Assert.True(world.HandleGesture(Tap(far.Owner)));
        Assert.Equal(["Near", "Far"], heard);

        near.takes = true;
        Assert.True(world.HandleGesture(Tap(far.Owner)));
        Assert.Equal(["Near", "Far", "Near"], heard);
        Assert.False(world.HandleGesture(new WQDragEvent(new Gesture(GestureKind.Drag, OnScreen(far.Owner)))));
    }

    [Fact]
    public void ATapReachesTheArrowsTargetEvenBehindAHouse()
    {
        var site = Put("Site", new Vector3(900f, 0f, 920f));
        Put("House", new Vector3(900f, 60f, 840f));
        var arrow = new SceneObject("Arrow").Add<BouncyArrow>();
        (arrow.Lead_Arrow, arrow.Lead_Finger) = (new SceneObject("Picture", arrow.Owner), new SceneObject("Finger", arrow.Owner));
        // While the arrow points at the site, the tap skips the house in front. Once the arrow is
        // removed, the same tap goes to the house.
        BouncyArrow.AttachArrow(site.Owner, ArrowDirection.Down, 0f, 0f);
        Assert.True(world.HandleGesture(Tap(site.Owner)));
        BouncyArrow.RemoveArrow();
        Assert.True(world.HandleGesture(Tap(site.Owner)));
        Assert.Equal(["Site", "House"], heard);
    }

    [Fact]
    public void TapsPreferFieldsAndLandSignsToPeopleInFrontOfThem()
    {
        var bed = Put("Bed", new Vector3(900f, 0f, 920f));
        bed.Owner.Add<MillStage>();
        Put("Worker", new Vector3(900f, 60f, 840f)).Owner.Add<Figure>();
        Assert.True(world.HandleGesture(Tap(bed.Owner)));
        // MeantAt only names the object. It delivers no tap, which is why Bed appears just once in
        // heard.
        Assert.Equal(bed.Owner, EntityTouchController.MeantAt(OnScreen(bed.Owner)));

        // The sign shares the bed's place and is the one that hears the second tap, so signs come
        // before fields.
        Put("Sign", new Vector3(900f, 0f, 920f)).Owner.Add<ForSaleSignPost>();
        Assert.True(world.HandleGesture(Tap(bed.Owner)));
        Assert.Equal(["Bed", "Sign"], heard);
    }

    [Fact]
    public void ATapReachesAChestBehindAHouseButNotBehindAStone()
    {
        var chest = Put("Chest", new Vector3(900f, 0f, 920f));
        chest.Owner.Add<TreasureChestController>();
        var front = Put("Front", new Vector3(900f, 60f, 840f)).Owner;
        Assert.True(world.HandleGesture(Tap(chest.Owner)));
        // The same object in front now counts as an obstacle to clear, and so takes the tap that
        // went to the chest before.
        front.Add<RemovableObstacle>();
        Assert.True(world.HandleGesture(Tap(chest.Owner)));
        Assert.Equal(["Chest", "Front"], heard);
    }

    [Fact]
    public void WaterNeverTakesATapMeantForAnIsland()
    {
        var island = Put("Island", new Vector3(900f, 0f, 920f));
        Put("Water", new Vector3(900f, 60f, 840f)).Owner.Add<TapSplash>();
        Assert.True(world.HandleGesture(Tap(island.Owner)));
        Assert.Equal(["Island"], heard);
    }

    [Fact]
    public void TheGroundFollowsADragAndGlidesOnAfterRelease()
    {
        var grip = WQTouchManager.GroundPositionFromScreen(new Vector2(600f, 300f));
        Drag(GestureKind.DragBegin, 600f, 300f, 0f, 0f);
        Drag(GestureKind.Drag, 650f, 300f, 50f, 0f);
        // The ground point first gripped at 600 must now lie under the finger at 650, to within
        // half a unit.
        var there = WQTouchManager.GroundPositionFromScreen(new Vector2(650f, 300f));
        Assert.Equal(grip.X, there.X, 0.5f);

        var x = camera.Owner.Position.X;
        Drag(GestureKind.DragEnd, 650f, 300f, 0f, 0f);
        Frames(90);
        // A finger moving right pulls the ground along, so the camera itself moves towards lower
        // x. After 90 frames, or 1.5 seconds, the glide must be over, which the next 30 frames
        // confirm.
        Assert.True(camera.Owner.Position.X < x - 10f);
        var rest = camera.Owner.Position;
        Frames(30);
        Assert.Equal(rest.X, camera.Owner.Position.X, 0.5f);

        // A drag that begins at the screen's edge doesn't move the world.
        Drag(GestureKind.DragBegin, 44f, 300f, 0f, 0f);
        Drag(GestureKind.Drag, 200f, 300f, 156f, 0f);
        Assert.Equal(rest.X, camera.Owner.Position.X, 0.5f);
    }

    [Fact]
    public void TheGroundGlidesAsFarWhenAnotherGlideIsCutShort()
    {
        var usual = Flick(90);
        // This glide gets only 6 frames before the next drag begins. What is left of its speed
        // must not add to the third flick, which has to travel as far as the first.
        Flick(6);
        Assert.Equal(usual, Flick(90), 1f);

        float Flick(int frames)
        {
            Drag(GestureKind.DragBegin, 600f, 300f, 0f, 0f);
            Drag(GestureKind.Drag, 620f, 300f, 20f, 0f);
            // Read after the drag has moved the camera, so only the glide after release is
            // measured.
            var before = camera.Owner.Position.X;
            Drag(GestureKind.DragEnd, 620f, 300f, 0f, 0f);
            Frames(frames);
            return before - camera.Owner.Position.X;
        }
    }

    [Fact]
    public void TheCameraStaysOverTheWorldAndWithinItsZoomLimit()
    {
        camera.HandleGesture(new WQPinchEvent(new Gesture(GestureKind.Pinch, new Vector2(640f, 360f))));
        for (var i = 0; i < 40; i++)
        {
            Drag(GestureKind.DragBegin, 100f, 300f, 0f, 0f);
            Drag(GestureKind.Drag, 1100f, 300f, 1000f, 0f);
            Drag(GestureKind.DragEnd, 1100f, 300f, 0f, 0f);
        }
        Frames(10);
        Assert.Equal(0f, camera.Owner.Position.X, 1f);

        // Pinching zooms out, but not beyond the greatest distance.
        for (var i = 0; i < 60; i++)
        {
            camera.HandleGesture(new WQPinchEvent(new Gesture(GestureKind.Pinch, new Vector2(640f, 360f), Gap: 100f, GapDelta: -50f)));
            Frames();
        }
        Assert.Equal(2000f, camera.GetPerspectiveDistance(), 1f);
    }

    [Fact]
    public void ACameraMoveReportsItsEndOnceEvenIfAnotherReplacesIt()
    {
        var ends = new List<string>();
        camera.FocusAtLocation(new Vector3(400f, 0f, 400f), 0f, 1f, interruptCurrentTween: true, () => ends.Add("first"), clamped: false);
        // With interruptCurrentTween false, a move asked for during another is dropped and its
        // callback doesn't run. The third move does interrupt, so the first reports its end at
        // once, before any frame has run.
        camera.FocusAtLocation(new Vector3(1f, 0f, 1f), 0f, 1f, interruptCurrentTween: false, () => ends.Add("dropped"), clamped: false);
        camera.FocusAtLocation(new Vector3(700f, 0f, 900f), 0f, 2f, interruptCurrentTween: true, () => ends.Add("second"), clamped: false);
        Assert.Equal(["first"], ends);

        // 180 frames are 3 seconds, more than the 2 seconds the last move takes.
        Frames(180);

        Assert.Equal(["first", "second"], ends);
        var middle = WQRtsCameraController.GetCameraFocus(Vector3.Zero);
        Assert.Equal((700f, 900f), (MathF.Round(middle.X), MathF.Round(middle.Z)));
    }

    [Fact]
    public void TheCameraCanMoveBackFromTheEdgeOfTheWorld()
    {
        camera.FocusAtClampedLocation(new Vector3(-9000f, 0f, 0f), 0f);
        Frames(180);
        // Measured rather than assumed, as the clamped focus depends on the view. Moving 200 units
        // back from here must arrive in full, so nothing of the far target at -9000 may linger.
        var edge = WQRtsCameraController.GetCameraFocus(Vector3.Zero).X;

        camera.FocusAtClampedLocation(new Vector3(edge + 200f, 0f, 0f), 0f);
        Frames(180);

        Assert.Equal(edge + 200f, WQRtsCameraController.GetCameraFocus(Vector3.Zero).X, 2f);
    }

    private Reaction Put(string name, Vector3 place)
    {
        var o = new SceneObject(name, world.Owner) { LocalPosition = place, Layer = "Entities" };
        o.Add<BoxCollider>().size = new Vector3(80f, 80f, 80f);
        var reaction = o.Add<Reaction>();
        reaction.tell = heard.Add;
        o.Add<WQTouchDelegate>().TouchBehaviors.Add(reaction);
        return reaction;
    }

    /// <summary>
    /// The var pattern always matches and only gives the projected point a name, so default is
    /// never returned.
    /// </summary>
    private static Vector2 OnScreen(SceneObject o) => Camera.Main!.WorldToScreen(o.Position) is var p ? new Vector2(p.X, p.Y) : default;

    private static WQTapEvent Tap(SceneObject o) => new(new Gesture(GestureKind.Tap, OnScreen(o)));

    /// <summary>
    /// The delta isn't worked out from the positions, so callers must pass matching values, such as
    /// 50 for a move from 600 to 650.
    /// </summary>
    private void Drag(GestureKind kind, float x, float y, float dx, float dy)
    {
        camera.HandleGesture(new WQDragEvent(new Gesture(kind, new Vector2(x, y), Delta: new Vector2(dx, dy))));
        Frames();
    }

    private void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            // The clock and the frame get the same sixtieth of a second, so code that reads either
            // sees the same time pass.
            clock.Advance(1f / 60f);
            App.Frame(1f / 60f);
        }
    }
}
