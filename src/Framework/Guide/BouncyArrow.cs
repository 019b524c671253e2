namespace Shopvane;

/// <summary>
/// The one guide arrow, or a pointing finger in its place. It stands beside a part of the interface or over a thing of the world, and
/// leaves its last place when it is sent to the next.
/// </summary>
public partial class BouncyArrow : Component
{
    /// <summary>The screen reaches from -1 to 1.</summary>
    private const float LowerEdge = -0.6f;

    /// <summary>A hand from the side points a little downwards.</summary>
    private const float HandTurn = 105f;

    public SceneObject Lead_Arrow;
    public SceneObject Lead_Finger;
    public Animation? bounce;

    private SceneObject? _target, _lastAttach;

    /// <summary>Where it stands: what is folded away is reached by its sign first.</summary>
    private SceneObject? way;

    private Vector3? place;
    /// <summary>As it was sent, and as it points: beside a line of a menu it covers none of the others.</summary>
    private ArrowDirection sentDirection, _dir;

    private ArrowType _arrowType;
    private Vector2 offset;

    /// <summary>What the player has in hand.</summary>
    private Component? tool;

    /// <summary>Low on the screen the hand comes from the side where there is more room, 1 for the right one: it must not hang out of the window.</summary>
    private float handSide;

    public static BouncyArrow? Instance { get; private set; }

    public override void Attached() => Instance ??= this;

    public override void Awake() => WQGameManager.VisitModeChanging += OnVisitModeChanging;

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    /// <summary>What it points at now.</summary>
    public static SceneObject? Target => IsAttached() ? Instance!._target : null;

    public static bool IsAttached() => Instance is { Owner.Active: true };

    /// <summary>A window stands before something of the world or of the HUD.</summary>
    public static bool IsBehindWindow(SceneObject? thing) => WQUIManager.Instance is { HasOpenWindow: true } && IsBehindWindows(thing);

    /// <param name="uiOffsetY">Extra distance, where the screen is 2 high.</param>
    public static void AttachArrow(SceneObject? obj, ArrowDirection dir, float uiOffsetY, float uiOffsetX, ArrowType arrowType = ArrowType.Arrow)
    {
        if (Instance != null && obj != null)
            Instance.Attach(obj, null, dir, uiOffsetY, uiOffsetX, arrowType);
    }

    /// <summary>To a place of the world, where perhaps nothing stands.</summary>
    public static void AttachArrowToWorld(
        SceneObject? obj, Vector3 pos, ArrowDirection dir, float uiOffsetY, float uiOffsetX, ArrowType arrowType = ArrowType.Arrow)
    {
        if (Instance != null)
            Instance.Attach(obj, pos, dir, uiOffsetY, uiOffsetX, arrowType);
    }

    /// <summary>Takes it away only from there.</summary>
    public static void DetachArrow(SceneObject? obj)
    {
        if (Instance != null && Instance._lastAttach == obj)
            RemoveArrow();
    }

    public static void RemoveArrow()
    {
        if (Instance != null)
            Instance.Owner.Active = false;
    }

    /// <summary>Whoever has it in hand needs no arrow to a place behind it.</summary>
    public static void HideBehind(Component? tool)
    {
        if (Instance != null)
            Instance.tool = tool;
    }

    public override void LateUpdate()
    {
        // What it pointed at may have gone with its dialog.
        if (_target == null && place is null)
        {
            Owner.Active = false;
            return;
        }
        if (_target != null && Fold.WayTo(_target) != way)
            Aim();
        if (!isFlying)
            Owner.Position = Rest();
        ShowPicture();
    }

    private void Attach(SceneObject? obj, Vector3? pos, ArrowDirection dir, float uiOffsetY, float uiOffsetX, ArrowType arrowType)
    {
        StopFlight();
        (_target, _lastAttach, place, sentDirection, _arrowType) = (obj, obj, pos, dir, arrowType);
        offset = new Vector2(uiOffsetX, uiOffsetY);
        ShowPicture();
        Owner.Active = true;
        Aim();
        Owner.Position = Rest();
    }

    private void Aim()
    {
        way = _target == null ? null : Fold.WayTo(_target);
        _dir = _arrowType == ArrowType.Arrow && way != null && way == _target && way.GetInParents<Fold>() != null ? ArrowDirection.Right : sentDirection;
        Owner.LocalRotation = Maths.FromEuler(new Vector3(0f, 0f, _dir switch
        {
            ArrowDirection.Up => 180f,
            ArrowDirection.Left => 270f,
            ArrowDirection.Right => 90f,
            _ => 0f,
        }));
        handSide = 0f;
        if (Rest() is { Y: < LowerEdge } low)
            handSide = low.X < 0f ? 1f : -1f;
        Lead_Finger.LocalEuler = new Vector3(0f, 0f, handSide * HandTurn);
    }

    private static bool IsBehindWindows(SceneObject? thing) => !WQTouchManager.IsOnInterface(thing) || thing!.GetInParents<IBehindWindows>() != null;

    /// <summary>Not over a window or a tool that stands in front of the place.</summary>
    private void ShowPicture()
    {
        var isHidden = IsBehindWindow(_target) || tool != null && IsBehindWindows(_target);
        Lead_Arrow.Active = !isHidden && _arrowType == ArrowType.Arrow;
        Lead_Finger.Active = !isHidden && _arrowType == ArrowType.Finger;
    }

    /// <summary>Beside the target, on the side from which it points.</summary>
    private Vector3 Rest()
    {
        if (place is { } free)
            return LessonOverlay.PlaceOf(free, Camera.Main) + Aside(offset.X, offset.Y);
        var box = way!.Get<Collider>().Alive()?.WorldBounds ?? new Bounds(way.Position, Vector3.Zero);
        var edge = Aside(box.Size.X / 2f, box.Size.Y / 2f);
        var seen = LessonOverlay.PlaceOf(box.Center + edge, way.Layer);
        // Pictures of the world face the camera: the head is seen straight above the foot.
        if (edge.X == 0f)
            seen.X = LessonOverlay.PlaceOf(box.Center - edge, way.Layer).X;
        return seen + Aside(offset.X, offset.Y);
    }

    private Vector3 Aside(float x, float y) => (_arrowType, _dir) switch
    {
        (ArrowType.Arrow, ArrowDirection.Down) => new Vector3(0f, y, 0f),
        (ArrowType.Arrow, ArrowDirection.Up) => new Vector3(0f, -y, 0f),
        (ArrowType.Arrow, ArrowDirection.Left) => new Vector3(x, 0f, 0f),
        (ArrowType.Arrow, ArrowDirection.Right) => new Vector3(-x, 0f, 0f),
        (ArrowType.Finger, ArrowDirection.Left) => new Vector3(x, y, 0f),
        // At the edge, clear of the words on a button.
        _ => handSide == 0f ? new Vector3(0f, -y, 0f) : new Vector3(handSide * x, 0f, 0f),
    };

    /// <summary>What it points at stays behind.</summary>
    private void OnVisitModeChanging(bool isVisit) => Owner.Active = false;
}
