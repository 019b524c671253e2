/*
 * Measures how far things move and how long they take at different frame lengths, and compares the
 * results with those at 60 frames a second. Measure builds a scene, plays the same timed input in
 * it and returns named results. Drag makes the input events, Run hands them on, and Frame queues
 * those that are due before it advances the game by the next length in the rhythm. The zoom test
 * works without this machinery and steps the frames itself.
 */
using System.Numerics;

namespace Shopvane.FrameworkTests;

/// <summary>What the player drags, holds and watches must not depend on how fast the computer and its screen are.</summary>
public sealed class FrameRateTests : GameTest
{
    /// <summary>
    /// A drag covers 200 units in a quarter of a second, so it is let go at 800 units a second.
    /// Results that subtract DragWay keep only what follows the release.
    /// </summary>
    private const float SecondsBetweenMoves = 1f / 1000f, DragSeconds = 0.25f, DragWay = 200f;

    private sealed class Bell : Component
    {
        public int Rings { get; private set; }

        [Callable]
        public void Ring() => Rings++;
    }

    private readonly SceneObject root = new("UIRoot") { Layer = "UI" };
    /// <summary>
    /// Frame lengths, used in turn and from the beginning again after the last. Measure has to set
    /// them before the first Frame, because the frame number is taken modulo their count.
    /// </summary>
    private float[] rhythm = [];
    private int frames;

    public FrameRateTests()
    {
        Screen.SetSize(1280, 720);
        root.Add<UIRoot>();
        new SceneObject("Camera", root).Add<Camera>().bothSides = true;
        WQObstructionManager.WORLD_MAX_EDGE_X = WQObstructionManager.WORLD_MAX_EDGE_Y = 40;
    }

    /// <summary>
    /// The last row is an uneven rhythm with a hitch of 0.1 seconds.
    /// </summary>
    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(1f / 240f)]
    [InlineData(1f / 60f, 1f / 60f, 0.1f, 1f / 30f)]
    public void EverythingGoesAsFarAndTakesAsLongAsWith60FramesASecond(params float[] lengths)
    {
        var (usual, now) = (Measure([1f / 60f]), Measure(lengths));
        // Deviations are relative: where 60 frames a second give 100, anything from 90 to 110
        // passes.
        Assert.Empty(usual.Where(one => MathF.Abs(now[one.Key] / one.Value - 1f) > 0.1f)
            .Select(one => $"{one.Key}: {now[one.Key]:0.00} instead of {one.Value:0.00}"));
    }

    [Theory]
    [InlineData(30)]
    [InlineData(75)]
    [InlineData(144)]
    public void AZoomGoesAsFarAsWith60FramesASecondAndNeverHaltsOnTheWay(int framesPerSecond)
    {
        Assert.Equal(Zoom(60), Zoom(framesPerSecond), 0.001f);

        float Zoom(int frames)
        {
            var zoom = new SmoothZoom { Target = 1.15f };
            var size = 1f;
            for (var i = 0; i < frames; i++)
            {
                Frames(1, 1f / frames);
                // The result is the factor for this frame alone, so the view's size is the product
                // of them all after one second.
                var growth = zoom.Next(smoothTime: 0.05f);
                // Growth is demanded only in the first quarter, since the zoom may have arrived
                // after that. At 30 frames this covers frames 0 to 7.
                Assert.True(growth > 1f || i > frames / 4, $"The view stands still in frame {i} of {frames}");
                size *= growth;
            }
            return size;
        }
    }

    private Dictionary<string, float> Measure(float[] lengths)
    {
        rhythm = lengths;
        var scene = new SceneObject("Scene", root);
        var found = new Dictionary<string, float>();

        var list = Touchable("List", -400f).Add<DraggablePanel>();
        list.Get<Panel>()!.clip = new Rect(-100f, -100f, 200f, 200f);
        new SceneObject("Rows", list.content = new SceneObject("Content", list.Owner)) { LocalScale = new Vector3(100f, 4000f, 1f) }.Add<ColorBox>();
        // The rows are 4000 tall, so at -1900 their upper edge is at 100, level with that of the
        // clip, and the list starts at its top.
        list.content.LocalPosition = new Vector3(0f, -1900f, 0f);
        Drag(new Vector2(-400f, -90f), Vector2.UnitY);
        found["a list glides"] = list.content.LocalPosition.Y + 1900f - DragWay;

        var settled = 0f;
        list.OnSettled = () => settled = (float)Clock.UnscaledTime;
        var begun = (float)Clock.UnscaledTime;
        list.SpringTo(new Vector2(0f, 1000f));
        // Must outlast the spring; otherwise the time of settling would still be 0 when it is read
        // below.
        Run(3f);
        found["a list springs for"] = settled - begun;

        var figure = new SceneObject("Figure", scene);
        Touchable("Turntable", 400f).Add<QXItemModeMove>().m_TargetItem = figure;
        Drag(new Vector2(450f, 0f), -Vector2.UnitX);
        found["a figure turns"] = figure.LocalEuler.Y;

        var bell = new SceneObject("Bell", scene).Add<Bell>();
        Touchable("Button", 400f, 200f).Add<ButtonMessageForWidgets>().HoldEvent = new Callback { target = bell, method = nameof(Bell.Ring) };
        // The button is held for two seconds because no release is among the events; it follows in
        // a run of its own, before the calls are counted.
        Run(2f, [(0f, Event(InputKind.PointerDown, new Vector2(400f, 200f)))]);
        Run(0.1f, [(0f, Event(InputKind.PointerUp, new Vector2(400f, 200f)))]);
        found["a held button calls"] = bell.Rings;

        var touch = new SceneObject("Touch", scene).Add<WQTouchManager>();
        var view = new SceneObject("View", scene) { Position = new Vector3(900f, 1000f, -100f), LocalEuler = new Vector3(45f, 0f, 0f) };
        view.Add<Camera>().orthographic = false;
        var farm = view.Add<WQRtsCameraController>();
        (farm.minPerspectiveDistanceTablet, farm.maxPerspectiveDistanceTablet) = (1000f, 2000f);
        touch.CurrentListener = farm;
        var market = new SceneObject("Market", scene).Add<MarketDragBg>();
        market.target = new SceneObject("Ground", scene);
        (market.leftBorder, market.rightBorder) = (new Vector2(-1000f), new Vector2(1000f));
        // The farm hears gestures as the current listener and the market through this event, so
        // one drag measures both. The event is static, so the handler has to be removed before the
        // scene goes.
        WQTouchManager.Gesture += PassOn;
        Run(0.1f);
        Drag(new Vector2(-100f, 0f), Vector2.UnitX);
        WQTouchManager.Gesture -= PassOn;
        // The view moves against the drag, hence the reversed subtraction.
        found["the farm moves"] = 900f - view.Position.X;
        found["the market glides"] = market.target.LocalPosition.X - DragWay;

        var walker = new SceneObject("Walker", scene);
        // Stops just short of a sixth of a second, so each rhythm gives the same time: 10 frames
        // at 60 a second, 5 at 30, 40 at 240. The uneven rhythm adds up to a sixth as well,
        // wherever in it the loop begins.
        for (var time = 0f; time < 0.166f; time += Frame(new()))
            walker.Turn(Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1f), 5f);
        found["a walker turns"] = walker.LocalEuler.Y;

        // The next measurement builds the same objects in the same places, so these have to be
        // gone at once.
        EngineObject.DestroyNow(scene);
        return found;

        SceneObject Touchable(string name, float x, float y = 0f)
        {
            var made = new SceneObject(name, scene) { LocalPosition = new Vector3(x, y, 0f) };
            made.Add<BoxCollider>().size = new Vector3(200f, 200f, 0f);
            return made;
        }

        void PassOn(WQGestureEvent gesture)
        {
            if (gesture is WQDragEvent drag)
                market.Drag(drag);
        }
    }

    /// <summary>Drags with a mouse that reports 1,000 moves a second, lets go while it moves, and waits until everything rests.</summary>
    private void Drag(Vector2 from, Vector2 direction)
    {
        var events = new List<(float, InputEvent)> { (0f, Event(InputKind.PointerDown, from)) };
        for (var time = SecondsBetweenMoves; time < DragSeconds; time += SecondsBetweenMoves)
            events.Add((time, Event(InputKind.PointerMove, from + direction * DragWay * time / DragSeconds)));
        events.Add((DragSeconds, Event(InputKind.PointerUp, from + direction * DragWay)));
        Run(4f, events);
    }

    private void Run(float seconds, IEnumerable<(float At, InputEvent Event)>? events = null)
    {
        var left = new Queue<(float At, InputEvent Event)>(events ?? []);
        // The small allowance keeps rounding errors in the added-up time from causing one more
        // frame.
        for (var time = 0f; time < seconds - 0.001f;)
            time += Frame(left, time);
    }

    private float Frame(Queue<(float At, InputEvent Event)> events, float now = 0f)
    {
        var length = rhythm[frames++ % rhythm.Length];
        // Takes what falls due by the end of this frame, about 33 moves at 30 frames a second but
        // only about 4 at 240. Only the front of the queue is looked at, so events must be in
        // order of time.
        while (events.TryPeek(out var next) && next.At <= now + length)
            InputQueue.Add(events.Dequeue().Event);
        Frames(1, length);
        return length;
    }

    /// <summary>
    /// Places are given from the middle of the 1280 by 720 screen, which is at (640, 360).
    /// </summary>
    private static InputEvent Event(InputKind kind, Vector2 place) => new(kind, new Vector2(640f, 360f) + place);
}
