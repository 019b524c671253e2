using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// The mouse or finger. Touches go to the nearest collider of the topmost camera that has one there, as the messages OnPress(bool), OnClick,
/// OnDrag(Vector2), OnHover(bool), OnScroll(float) and OnDrop(SceneObject). The pressed object gets all further messages until the release.
/// </summary>
public static class Pointer
{
    /// <summary>A finger that moves less than this many UI units still taps.</summary>
    private const float TapRoom = 12f;

    /// <summary>After this many seconds without a press, a touch is meant for whatever is there now, however new it is.</summary>
    private const double Pause = 0.5;

    /// <summary>Nobody answers a new sight within this many seconds: an earlier press was meant for what was there before.</summary>
    private const double Reaction = 0.25;

    /// <summary>What appears so many seconds after the latest press or key comes by itself. A slow computer takes a while to open things.</summary>
    private const double Answer = 1.0;

    private const float SamePlace = 40f;

    private static readonly PerRun<bool> Enabled = new(() => true);

    private static Vector2 pressedAt;

    /// <summary>How far the pressed pointer went since it came down, in UI units.</summary>
    private static float travelled;

    private static bool dragTaken;

    /// <summary>The fingers on the touch screen by their numbers, and where they are.</summary>
    private static readonly PerRun<Dictionary<int, Vector2>> fingers = new(static () => []);

    // A burst of quick presses in one place: when it began, where, and its latest press. In real time, because frame time lags behind while the game loads.
    private static readonly PerRun<double> lastPress = new(static () => double.NegativeInfinity);
    private static double burstSince;
    private static Vector2 burstAt;
    private static bool isTooSoon;

    /// <summary>When the player last pressed anything, be it a key.</summary>
    private static readonly PerRun<double> lastHit = new(static () => double.NegativeInfinity);

    /// <summary>Whether the latest press or key came after a pause.</summary>
    private static bool isCalm;

    /// <summary>When a window, a menu or a speaker last appeared or left.</summary>
    private static readonly PerRun<double> changedAt = new(static () => double.NegativeInfinity);

    /// <summary>What came by itself last, and since when it can be seen; infinity before its first frame.</summary>
    private static readonly PerRun<(SceneObject? What, double SeenAt)> surprise = new(static () => default);

    /// <summary>What slides out of its place or back, and until when.</summary>
    private static readonly PerRun<List<(SceneObject Part, SceneObject Place, double End)>> sliding = new(static () => []);

    /// <summary>Raised when an object is tapped, just before it gets the click.</summary>
    public static event Action<SceneObject>? Tapped;

    /// <summary>Pixels from the lower left corner.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>While this is false, widgets get no touches; gestures in the world still work.</summary>
    public static bool IsEnabled
    {
        get => Enabled.Value;
        set => Enabled.Value = value;
    }

    /// <summary>When set, touches pass through everything for which this is false.</summary>
    public static Func<SceneObject, bool>? Allows { get; set; }

    /// <summary>Whether the player touches, moves or types anything in this frame.</summary>
    public static bool IsUsed { get; private set; }

    public static bool IsDown { get; private set; }

    public static bool WentDown { get; private set; }

    public static bool WentUp { get; private set; }

    /// <summary>The frame in which it last came down.</summary>
    public static int PressedIn { get; private set; }

    /// <summary>Whether this frame's press is the second half of a double click whose first half has already changed what is there. It hits nothing.</summary>
    public static bool IsLeftOver { get; private set; }

    /// <summary>Whether it was down in this frame, even if only for a part of it.</summary>
    public static bool WasDown => IsDown || WentUp;

    /// <summary>How far the wheel turned in this frame; up is positive.</summary>
    public static float Scrolled { get; private set; }

    /// <summary>What lies under the pointer, or null over nothing.</summary>
    public static SceneObject? Hovered { get; private set; }

    /// <summary>What was touched and keeps the touch until release.</summary>
    public static SceneObject? Pressed { get; private set; }

    /// <summary>What was touched in this frame, even if the finger has left since. On a slow computer, most taps begin and end within one frame.</summary>
    public static SceneObject? Touched { get; private set; }

    /// <summary>The camera through which the latest touch went.</summary>
    public static Camera? TouchCamera { get; private set; }

    /// <summary>Where the latest touch hit the interface, in the world.</summary>
    public static Vector3 TouchPoint { get; private set; }

    /// <summary>Whether the pointer has hardly moved since it came down. No hand is quite still, so that is a tap, not a drag.</summary>
    public static bool IsStill => travelled < TapRoom;

    /// <summary>In UI units from the middle of the screen.</summary>
    public static Vector2 UiPosition => (Position - new Vector2(Screen.Width, Screen.Height) / 2f) / Screen.PixelsPerUnit;

    /// <summary>Where the pointer is in an object's own space, seen by the camera that took the touch.</summary>
    public static Vector3? PlaceIn(SceneObject o) =>
        TouchCamera is { } camera ? o.ToLocal(camera.ScreenToWorld(new Vector3(Position, 0f))) : null;

    /// <summary>Called by a draggable panel that moves with the finger: no click follows then.</summary>
    public static void TakeDrag() => dragTaken = true;

    /// <summary>Whether a press here comes so soon that it is still meant for what stood in this place before.</summary>
    internal static bool IsTooSoon(SceneObject target, Vector2 at)
    {
        var since = BurstSince(at, Clock.RealTime);
        return HasChanged(since, Clock.RealTime) || IsNewer(target, since) || IsSurprise(target, since, Clock.RealTime)
            || NeedsPause(target) && !IsRested(Clock.RealTime);
    }

    /// <summary>Notes that a window, a menu or a speaker has come or gone. The second half of a double click must not reach what lies there now.</summary>
    public static void NoteChange() => changedAt.Value = Clock.RealTime;

    /// <summary>
    /// Notes that a window appears, or that a button gets another meaning. If that comes by itself, presses that began before the player could see it have no
    /// effect there. Don't call this in every frame or second, as each call keeps presses away for a moment.
    /// </summary>
    /// <param name="news">What appears or changes.</param>
    /// <param name="isSure">Whether it certainly comes by itself, even if the player has just pressed something.</param>
    public static void NoteNews(SceneObject news, bool isSure = false)
    {
        if (isSure || Clock.RealTime - lastHit.Value > Answer)
            surprise.Value = (news, double.PositiveInfinity);
    }

    /// <summary>
    /// Notes that a part of the interface makes room, or comes back. As long as it slides, a press in its place is meant for it, and not for what lies behind.
    /// </summary>
    /// <param name="part">What slides.</param>
    /// <param name="place">Where players know it to be.</param>
    /// <param name="seconds">How long it takes.</param>
    public static void NoteSlide(SceneObject part, SceneObject place, float seconds)
    {
        sliding.Value.RemoveAll(other => other.Part == part);
        sliding.Value.Add((part, place, Clock.RealTime + seconds));
    }

    /// <summary>Taps an object for a key that was pressed. Listeners notice no difference.</summary>
    public static void Tap(SceneObject o)
    {
        if (!IsEnabled || Allows?.Invoke(o) == false)
            return;
        if (NeedsPause(o) && !isCalm || IsSurprise(o, Clock.RealTime, Clock.RealTime))
        {
            Refuse(o);
            return;
        }
        Tapped?.Invoke(o);
        o.SendMessage("OnClick");
    }

    internal static void Step()
    {
        WentDown = WentUp = IsLeftOver = false;
        Touched = Pressed;
        Scrolled = 0f;
        Keys.Step();
        IsUsed = IsDown;
        while (InputQueue.TryTake(out var input))
        {
            IsUsed = true;
            try
            {
                Handle(input);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"A listener of {input.Kind}");
            }
            // Whatever a touch has opened is set up before the next touch, even in the same frame.
            World.RunStarts();
        }
        if (surprise.Value is { What: { } news, SeenAt: double.PositiveInfinity })
            surprise.Value = (news, Clock.RealTime);
        if (!IsDown)
            Hover(Find(Position, out _, out _));
        if (Pressed is { Gone: true })
            Pressed = null;
        if (Touched is { Gone: true })
            Touched = null;
        Gestures.Step();
    }

    /// <summary>Losing the window's focus lifts every finger without a tap, click or drop.</summary>
    internal static void Cancel()
    {
        fingers.Value.Clear();
        Lift();
    }

    /// <summary>The object that a touch at this place would reach.</summary>
    public static SceneObject? Find(Vector2 position, out Camera? camera, out Vector3 point) => Find(position, null, out camera, out point);

    /// <summary>What the pointer would reach if one object weren't there.</summary>
    public static SceneObject? Behind(SceneObject front) => Find(Position, front, out _, out _);

    private static SceneObject? Find(Vector2 position, SceneObject? except, out Camera? camera, out Vector3 point)
    {
        if (IsEnabled && !Gui.Covers(position))
            for (var i = Camera.All.Count - 1; i >= 0; i--)
            {
                camera = Camera.All[i];
                if (!camera.takesTouches || Nearest(camera, camera.ScreenToRay(position), except, out point) is not { } found)
                    continue;
                if (found.Get<GivesWay>() == null
                    || Nearest(camera, camera.ScreenToRay(position), found, out var there) is not { } behind
                    || behind.Get<Button>() == null)
                    return found;
                point = there;
                return behind;
            }
        camera = null;
        point = default;
        return null;
    }

    private static SceneObject? Nearest(Camera camera, Ray ray, SceneObject? except, out Vector3 point)
    {
        SceneObject? best = null;
        var bestDistance = 0L;
        point = default;
        sliding.Value.RemoveAll(static slide => slide.End <= Clock.RealTime);
        foreach (var collider in Collider.All)
        {
            if ((collider.Owner.Layer.Mask & camera.Mask) == 0)
                continue;
            var aim = AimAt(collider.Owner, ray);
            if (collider.Hit(aim) is not { } distance || collider.Owner.InDoomedTree || ReferenceEquals(collider.Owner, except))
                continue;
            var at = aim.At(distance);
            if (Allows?.Invoke(collider.Owner) == false)
                continue;
            // In steps of 0.001 UI units. At the same distance, depth decides, and then the order in the hierarchy.
            var steps = (long)(distance / UIRoot.Unit * 1000f);
            if (best != null && (steps > bestDistance || steps == bestDistance && !IsOver(collider.Owner, best)) || !IsVisible(collider.Owner, at))
                continue;
            (best, bestDistance, point) = (collider.Owner, steps, at);
        }
        return best;
    }

    /// <summary>Shifts the ray for what is sliding, so that it is hit as if it were in its place.</summary>
    private static Ray AimAt(SceneObject target, Ray ray)
    {
        foreach (var (part, place, _) in sliding.Value)
            if (part != null && place != null && target.IsPartOf(part))
                return ray with { Origin = ray.Origin + part.Position - place.Position };
        return ray;
    }

    private static bool IsOver(SceneObject a, SceneObject b)
    {
        var (da, db) = (a.Get<Renderer>()?.depth ?? 0, b.Get<Renderer>()?.depth ?? 0);
        return da != db ? da > db : Order(a, b) > 0;
    }

    /// <summary>Above 0 when a comes later in the hierarchy than b.</summary>
    private static int Order(SceneObject a, SceneObject b)
    {
        var (pa, pb) = (Ancestors(a), Ancestors(b));
        for (var i = 0; i < pa.Count && i < pb.Count; i++)
            if (!ReferenceEquals(pa[i], pb[i]))
                return pa[i].SiblingIndex.CompareTo(pb[i].SiblingIndex);
        return pa.Count.CompareTo(pb.Count);

        static List<SceneObject> Ancestors(SceneObject o)
        {
            var list = new List<SceneObject>();
            for (var p = o; p is not null; p = p.Parent)
                list.Insert(0, p);
            return list;
        }
    }

    /// <summary>What a panel cuts off or hides takes no touches.</summary>
    private static bool IsVisible(SceneObject o, Vector3 point)
    {
        for (var p = o; p is not null; p = p.Parent)
            if (p.Get<DrawGroup>() is { Enabled: true } group)
            {
                if (group.GroupAlpha <= 0f)
                    return false;
                var local = p.ToLocal(point);
                if (group.Clip is { } clip && !clip.Contains(new Vector2(local.X, local.Y)))
                    return false;
            }
        return true;
    }

    private static void Handle(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.PointerMove:
                Move(input.Position);
                break;
            case InputKind.PointerDown when input.Button == 0 && !IsDown:
                Move(input.Position);
                Press(Clock.RealTime - input.Age);
                break;
            case InputKind.PointerUp when input.Button == 0 && IsDown:
                Move(input.Position);
                Release();
                break;
            case InputKind.Wheel:
                Position = input.Position;
                Scrolled += input.Delta;
                var under = Find(Position, out _, out _);
                Gestures.Wheel(input.Delta, ForWorld(under));
                under?.SendMessage("OnScroll", input.Delta);
                under?.GetInParents<DraggablePanel>()?.Scroll(input.Delta, input.Across);
                break;
            case InputKind.Pinch:
                Gestures.Pinch(input.Delta, ForWorld(Find(Position, out _, out _)));
                break;
            case InputKind.Finger:
                MoveFinger(input.Button, input.Position);
                break;
            case InputKind.FingerUp:
                fingers.Value.Remove(input.Button);
                break;
            case InputKind.KeyDown or InputKind.KeyUp:
                if (input.Kind == InputKind.KeyDown)
                    NoteHit(Clock.RealTime - input.Age);
                Keys.Set(input.Key, input.Kind == InputKind.KeyDown);
                TextField.Focused?.Type(input);
                break;
            case InputKind.Text or InputKind.UnfinishedText or InputKind.KeepUnfinishedText:
                TextField.Focused?.Type(input);
                break;
        }
    }

    private static void Lift()
    {
        if (!IsDown)
            return;
        IsDown = false;
        Gestures.Cancel();
        Pressed?.SendMessage("OnPress", false);
        Pressed = null;
    }

    /// <summary>Two fingers zoom, and do nothing else: what the first one has begun ends when the second one comes.</summary>
    private static void MoveFinger(int finger, Vector2 to)
    {
        var isNew = !fingers.Value.TryGetValue(finger, out var from);
        fingers.Value[finger] = to;
        if (fingers.Value.Count < 2)
            return;
        Lift();
        var other = fingers.Value.First(pair => pair.Key != finger).Value;
        Position = (to + other) / 2f;
        if (!isNew && fingers.Value.Count == 2 && from != other && to != other)
            Gestures.Pinch(Vector2.Distance(to, other) / Vector2.Distance(from, other), ForWorld(Find(Position, out _, out _)));
    }

    private static void Move(Vector2 to)
    {
        var way = to - Position;
        Position = to;
        if (!IsDown || way == Vector2.Zero)
            return;
        travelled = MathF.Max(travelled, Vector2.Distance(to, pressedAt) / Screen.PixelsPerUnit);
        Gestures.Move(way);
        Pressed?.SendMessage("OnDrag", way / Screen.PixelsPerUnit);
    }

    /// <param name="time">When the finger came down.</param>
    private static void Press(double time)
    {
        IsDown = WentDown = true;
        PressedIn = Clock.Frame;
        dragTaken = false;
        travelled = 0f;
        pressedAt = Position;
        var under = Find(Position, out var camera, out var point);
        (TouchCamera, TouchPoint) = (camera, point);
        NoteHit(time);
        var since = BurstSince(Position, time);
        if (since != burstSince)
            burstAt = Position;
        (burstSince, lastPress.Value) = (since, time);
        var isCaught = IsLeftOver = HasChanged(since, time);
        isTooSoon = isCaught || IsNewer(under, since) || IsSurprise(under, since, time) || NeedsPause(under) && !isCalm;
        Pressed = Touched = isCaught ? null : under;
        Gestures.Down(ForWorld(under), !isCaught);
        if (TextField.Focused is { } field && field.Owner != under)
            field.Leave();
        Hover(under);
        Pressed?.SendMessage("OnPress", true);
    }

    private static bool HasChanged(double since, double now) => changedAt.Value >= since && now - changedAt.Value < Pause;

    private static bool IsNewer(SceneObject? target, double since) => target?.Get<Button>() is { } button && button.Since >= since;

    private static bool IsSurprise(SceneObject? target, double since, double now) =>
        surprise.Value is { What: { } news, SeenAt: var seenAt } && since - seenAt < Reaction && now - seenAt < Pause && target?.IsPartOf(news) == true;

    private static bool NeedsPause(SceneObject? target) => target?.Get<Button>() is { needsPause: true };

    /// <summary>Shows a player in a hurry that a costly button hasn't taken the press.</summary>
    private static void Refuse(SceneObject target)
    {
        if (NeedsPause(target))
            target.Get<Button>()!.ShakeHead();
    }

    private static bool IsRested(double now) => now - lastHit.Value > Pause;

    private static void NoteHit(double time) => (isCalm, lastHit.Value) = (IsRested(time), time);

    private static double BurstSince(Vector2 at, double time) =>
        time - lastPress.Value > Pause || Vector2.Distance(at, burstAt) > SamePlace * Screen.PixelsPerUnit ? time : burstSince;

    private static void Release()
    {
        IsDown = false;
        WentUp = true;
        var under = Find(Position, out _, out _);
        Gestures.Up(ForWorld(under));
        if (Pressed is not { } pressed)
            return;
        Pressed = null;
        pressed.SendMessage("OnPress", false);
        // A finger that stays in its place has tapped what it came down on, whatever has appeared or gone there meanwhile.
        var isSame = ReferenceEquals(under, pressed) || IsStill;
        if (isSame && isTooSoon)
            Refuse(pressed);
        else if (isSame && !dragTaken)
        {
            Tapped?.Invoke(pressed);
            pressed.SendMessage("OnClick");
        }
        else if (!isSame)
            under?.SendMessage("OnDrop", pressed);
    }

    /// <summary>The object that a gesture begins on. Some widgets let gestures fall through to what lies behind them.</summary>
    private static SceneObject? ForWorld(SceneObject? touched) =>
        touched?.Get<FallThrough>() == null ? touched : Behind(touched);

    private static void Hover(SceneObject? under)
    {
        if (ReferenceEquals(under, Hovered))
            return;
        if (Hovered is { Gone: false } old)
            old.SendMessage("OnHover", false);
        Hovered = under;
        under?.SendMessage("OnHover", true);
    }
}
