namespace Shopvane;

/// <summary>
/// The guide's arrow, or a pointing finger in its place. It points at a part of the interface or at
/// something in the world. There is only one: sent to the next target, it leaves the last.
/// </summary>
public partial class BouncyArrow : Component
{
    /// <summary>Below this height the hand comes from the side. The screen reaches from -1 to 1.</summary>
    private const float LowerEdge = -0.6f;

    /// <summary>The angle of a hand that comes from the side: it points a little downwards.</summary>
    private const float HandTurn = 105f;

    public SceneObject Lead_Arrow;
    public SceneObject Lead_Finger;

    private SceneObject? _target, _lastAttach, reached;

    /// <summary>What the arrow really points at: if its target is folded away, the sign that unfolds it.</summary>
    private SceneObject? way;

    private Vector3? place;

    /// <summary>Whether the target is still right. Null if that doesn't change.</summary>
    private Func<bool>? isRight;

    /// <summary>The direction that was asked for, and the one that is used: beside a line of a menu, the arrow must not cover other lines.</summary>
    private ArrowDirection sentDirection, _dir;

    private ArrowType _arrowType;
    private Vector2 offset;

    /// <summary>The tool that the player is using.</summary>
    private Component? tool;

    /// <summary>The side from which the hand comes, 1 for the right one. Only set low on the screen, where it would otherwise hang out of the window.</summary>
    private float handSide;

    public static BouncyArrow? Instance { get; private set; }

    /// <summary>What the arrow points at; null while there is none.</summary>
    public static SceneObject? Target => IsAttached() ? Instance!._target : null;

    /// <summary>Where the player has last gone because the arrow pointed there. Null once it points there again.</summary>
    public static SceneObject? Reached => Instance.Alive()?.reached;

    public override void Attached() => Instance ??= this;

    public override void Awake()
    {
        WQGameManager.VisitModeChanging += OnPlaceChanging;
        WQEngineNotifications.EnterSuperMarket += OnPlaceChanging;
    }

    public override void OnDestroy()
    {
        WQGameManager.VisitModeChanging -= OnPlaceChanging;
        WQEngineNotifications.EnterSuperMarket -= OnPlaceChanging;
    }

    public static bool IsAttached() => Instance is { Owner.Active: true };

    /// <summary>Whether a window covers something of the world, of the HUD or of another window.</summary>
    public static bool IsBehindWindow(SceneObject? thing) => WQUIManager.Instance?.TopWindow is { } top
        && (IsBehindWindows(thing) || thing!.GetInParents<WQDialog>() is { IgnoreOpen: false, IsClosing: false } own && own != top);

    /// <param name="uiOffsetY">Extra distance from the target, in units of which the screen is 2 high.</param>
    public static void AttachArrow(SceneObject? obj, ArrowDirection dir, float uiOffsetY, float uiOffsetX, ArrowType arrowType = ArrowType.Arrow)
    {
        if (Instance != null && obj != null)
            Instance.Attach(obj, null, dir, uiOffsetY, uiOffsetX, arrowType);
    }

    /// <summary>Points at a place in the world, which may be empty.</summary>
    public static void AttachArrowToWorld(
        SceneObject? obj, Vector3 pos, ArrowDirection dir, float uiOffsetY, float uiOffsetX, ArrowType arrowType = ArrowType.Arrow)
    {
        if (Instance != null)
            Instance.Attach(obj, pos, dir, uiOffsetY, uiOffsetX, arrowType);
    }

    /// <summary>Removes the arrow as soon as this no longer holds.</summary>
    public static void KeepWhile(Func<bool> isRight)
    {
        if (Instance != null)
            Instance.isRight = isRight;
    }

    /// <summary>Removes the arrow if it points at this target.</summary>
    public static void DetachArrow(SceneObject? obj)
    {
        if (Instance != null && Instance._lastAttach == obj)
            RemoveArrow();
    }

    /// <summary>Removes the arrow if it points at the button of this name, which the player has just used.</summary>
    public static void Reach(string button)
    {
        if (Target is not { } target || target.Name != button)
            return;
        Instance!.reached = target;
        RemoveArrow();
    }

    public static void RemoveArrow()
    {
        if (Instance != null)
            Instance.Owner.Active = false;
    }

    /// <summary>Tells the arrow which tool the player is using: places behind it aren't pointed at meanwhile.</summary>
    public static void HideBehind(Component? tool)
    {
        if (Instance != null)
            Instance.tool = tool;
    }

    public override void LateUpdate()
    {
        // The target may be gone, with its dialog or because the player has done what it was for.
        if (place is null && _target.Alive()?.ActiveInHierarchy != true || isRight?.Invoke() == false)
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
        _target = obj;
        _lastAttach = obj;
        if (reached == obj)
            reached = null;
        place = pos;
        sentDirection = dir;
        _arrowType = arrowType;
        offset = new Vector2(uiOffsetX, uiOffsetY);
        isRight = null;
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

    /// <summary>Hides the picture while a window or a tool covers the target, or while the arrow would lie over a menu that the target isn't in.</summary>
    private void ShowPicture()
    {
        var isBesideMenu = Fold.Current is { } menu && _target.Alive()?.GetInParents<Fold>() != menu;
        var isHidden = isBesideMenu || IsBehindWindow(_target) || tool != null && IsBehindWindows(_target);
        Lead_Arrow.Active = !isHidden && _arrowType == ArrowType.Arrow;
        Lead_Finger.Active = !isHidden && _arrowType == ArrowType.Finger;
    }

    /// <summary>The arrow's place beside its target, on the side from which it points.</summary>
    private Vector3 Rest()
    {
        if (place is { } free)
            return LessonOverlay.PlaceOf(free, Camera.Main) + Aside(offset.X, offset.Y);
        var box = way!.Get<Collider>().Alive()?.WorldBounds ?? new Bounds(way.Position, Vector3.Zero);
        var edge = Aside(box.Size.X / 2f, box.Size.Y / 2f);
        var seen = LessonOverlay.PlaceOf(box.Center + edge, way.Layer);
        // Pictures of the world face the camera, so their top is seen straight above their bottom.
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
        // At the edge of the target, so that the hand doesn't cover the words on a button.
        _ => handSide == 0f ? new Vector3(0f, -y, 0f) : new Vector3(handSide * x, 0f, 0f),
    };

    /// <summary>Removes the arrow, because its target is in the place that the player leaves.</summary>
    private void OnPlaceChanging(bool isThere) => Owner.Active = false;
}
