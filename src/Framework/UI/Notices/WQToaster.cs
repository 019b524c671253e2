namespace Shopvane;

/// <summary>
/// A short notice that slides onto the screen and away again. All notices share one queue, and only one is on
/// the screen at a time. Its kind, or the code that makes it, decides how long it stays.
/// </summary>
public class WQToaster : Component
{
    private enum State
    {
        READY,
        DEPLOY,
        IDLE,
        DISMISS,
    }

    private static readonly PerRun<List<WQToaster>> Queued = new(() => []);
    public UIScreenAnchor spawnLocation = UIScreenAnchor.Top;
    public SpawnType spawnType = SpawnType.Queued;
    public Ease deployEaseType = Ease.OutBack;
    public float deploySeconds = 0.5f;
    public Ease dismissEaseType = Ease.InBack;
    public float dismissSeconds = 0.5f;

    /// <summary>The distance from the edge where it rests, in UI units. It leaves the HUD's top row free.</summary>
    public float edgeGap;

    /// <summary>How far right of the middle it rests at the top, in UI units: beside the HUD's counters it covers nothing of farm and shop.</summary>
    public float shift;

    /// <summary>The size of the corner with the menu's button, in UI units. It stays free in a narrow window as well.</summary>
    private const float Corner = 72f;

    /// <summary>The distance from the lower edge of the screen to a notice below a window, in UI units.</summary>
    private const float LowGap = 8f;

    private State _state;
    private (UIScreenAnchor Side, float Gap, float Shift) _rest;
    private Vector3 _dismissLocation, _onScreenLocation, _targetLocation;
    private Vector3 _dismissScale = Vector3.One, _targetScale;
    private readonly List<Tween> _tweener = [];
    private bool isMeasured;

    /// <summary>The menu that was already open when the notice came.</summary>
    private Fold? menu;
    private readonly int madeIn = Clock.Frame;

    public static event Action<WQToaster>? GlobalDeployBegin;

    public static event Action? GlobalDeployComplete;

    public static event Action<WQToaster>? GlobalDismissBegin;

    public static event Action? GlobalDismissComplete;

    public event Action? DeployComplete;

    public event Action? DismissComplete;

    /// <summary>The notice on the screen, also while it slides in or out.</summary>
    public static WQToaster? ActiveToaster { get; private set; }

    /// <summary>Whether it has reached its place. The player may have read it since.</summary>
    public bool HasSlidIn => _state is State.IDLE or State.DISMISS;

    /// <summary>Whether it is sliding out, which can't be stopped.</summary>
    public bool IsLeaving => _state == State.DISMISS;

    /// <summary>
    /// Where the notice rests. The top belongs to the title of an open window, so notices from there appear below that window, or just under its title.
    /// </summary>
    private (UIScreenAnchor Side, float Gap, float Shift) Rest =>
        spawnLocation != UIScreenAnchor.Top || WQUIManager.Instance!.TopWindow is not { leavesTopFree: false } window ? (spawnLocation, edgeGap, shift)
        : window.noticeGap > 0f ? (UIScreenAnchor.Top, window.noticeGap, 0f)
        : (UIScreenAnchor.Bottom, LowGap, 0f);

    public static WQToaster? SpawnToaster(WQToaster? template) =>
        template == null ? null : SpawnToaster(template, template.spawnLocation, template.spawnType);

    public static WQToaster? SpawnToaster(WQToaster? template, UIScreenAnchor spawnLocation, SpawnType spawnType)
    {
        if (template == null || WQUIManager.Instance?.CreateUIElement<WQToaster>(template.Owner) is not { } toaster)
            return null;
        (toaster.spawnLocation, toaster.spawnType) = (spawnLocation, spawnType);
        toaster.Owner.Active = false;
        Queued.Value.Add(toaster);
        if (ActiveToaster is not { } active)
            Pop();
        else if (spawnType == SpawnType.Immediate)
            active.SlideOut();
        return toaster;
    }

    public static void DismissToaster(WQToaster toaster)
    {
        if (toaster == ActiveToaster)
            toaster.SlideOut();
        else if (Queued.Value.Remove(toaster))
            Destroy(toaster.Owner);
    }

    public static void DismissAllToasters() => DismissWhere(static _ => true);

    /// <summary>Dismisses all notices except those of this frame, and of the tap that ends in it, as that may have closed a window.</summary>
    public static void DismissEarlierToasters() => DismissWhere(static toaster => toaster.madeIn < (Pointer.WentUp ? Pointer.PressedIn : Clock.Frame));

    public void Dismiss() => DismissToaster(this);

    public override void Update()
    {
        // It is filled in after the slide has begun, so it is measured again before it moves. It also makes room for a window.
        if (!isMeasured && _state == State.DEPLOY || _state is State.DEPLOY or State.IDLE && _rest != Rest)
        {
            isMeasured = true;
            Place();
            Slide(_onScreenLocation, Vector3.One, deploySeconds, deployEaseType);
        }
        // A notice must not cover a menu that the player opens.
        if (_state == State.IDLE && Fold.Current is { } opened && opened != menu)
            SlideOut();
        if (_state is not (State.DEPLOY or State.DISMISS) || !HasArrived())
            return;
        if (_state == State.DEPLOY)
            CompleteDeploy();
        else
            CompleteDismiss();
    }

    private static void DismissWhere(Predicate<WQToaster> isOver)
    {
        Queued.Value.RemoveAll(static toaster => toaster == null);
        foreach (var waiting in Queued.Value.FindAll(isOver))
            DismissToaster(waiting);
        if (ActiveToaster is { } active && isOver(active))
            active.SlideOut();
    }

    private static void Pop()
    {
        ActiveToaster = null;
        var queue = Queued.Value;
        queue.RemoveAll(static t => t == null);
        if (queue.Count == 0)
            return;
        ActiveToaster = queue[0];
        queue.RemoveAt(0);
        ActiveToaster.SlideIn();
    }

    private void SlideIn()
    {
        Owner.Active = true;
        menu = Fold.Current;
        Place();
        Slide(_onScreenLocation, Vector3.One, deploySeconds, deployEaseType);
        _state = State.DEPLOY;
        GlobalDeployBegin?.Invoke(this);
    }

    private void SlideOut()
    {
        if (_state == State.DISMISS)
            return;
        if (_state == State.DEPLOY)
            CompleteDeploy();
        if (_state == State.DISMISS)
            return;
        _state = State.DISMISS;
        GlobalDismissBegin?.Invoke(this);
        Slide(_dismissLocation, _dismissScale, dismissSeconds, dismissEaseType);
    }

    private void CompleteDeploy()
    {
        StopSlide();
        _state = State.IDLE;
        DeployComplete?.Invoke();
        GlobalDeployComplete?.Invoke();
        if (_state == State.IDLE && Queued.Value.FirstOrDefault() is { spawnType: SpawnType.Immediate })
            SlideOut();
    }

    private void CompleteDismiss()
    {
        StopSlide();
        Owner.Position = _dismissLocation;
        DismissComplete?.Invoke();
        GlobalDismissComplete?.Invoke();
        Destroy(Owner);
        Pop();
    }

    private bool HasArrived() =>
        MathF.Abs(_targetLocation.Y - Owner.Position.Y) < 0.01f * UIRoot.Unit && MathF.Abs(_targetScale.Y - Owner.LocalScale.Y) < 0.01f;

    private void Slide(Vector3 place, Vector3 scale, float seconds, Ease ease)
    {
        StopSlide();
        (_targetLocation, _targetScale) = (place, scale);
        _tweener.Add(Tween.WorldPosition(Owner, place, seconds).With(ease).InRealTime());
        _tweener.Add(Tween.Scale(Owner, scale, seconds).With(ease).InRealTime());
    }

    private void StopSlide()
    {
        foreach (var tween in _tweener)
            tween.Kill();
        _tweener.Clear();
    }

    private void Place()
    {
        _rest = Rest;
        var (side, gap) = (_rest.Side, _rest.Gap * UIRoot.Unit);
        var root = Owner.Root;
        var bounds = WidgetBounds.Of(Owner, root);
        var room = (Screen.UnitWidth - (bounds.Max.X - bounds.Min.X)) / 2f - Corner;
        var shift = new Vector3(Math.Clamp(room, 0f, _rest.Shift) * UIRoot.Unit, 0f, 0f);
        var anchor = WQUIManager.Instance!.GetWorldPositionForScreenAnchor(side, default, isToaster: true) + shift;
        var (low, high) = (root.ToWorld(bounds.Min).Y, root.ToWorld(bounds.Max).Y);
        var y = Owner.Position.Y;
        var offset = side switch
        {
            UIScreenAnchor.Center => y - (high + low) / 2f,
            UIScreenAnchor.Bottom => y - high,
            _ => y - low,
        };
        var way = side switch
        {
            UIScreenAnchor.Center => 0f,
            UIScreenAnchor.Bottom when spawnLocation == UIScreenAnchor.Top => gap + y - low,
            UIScreenAnchor.Bottom => gap,
            _ => -gap,
        };
        _dismissScale = side == UIScreenAnchor.Center ? new Vector3(0.0001f) : Vector3.One;
        _onScreenLocation = anchor + new Vector3(0f, way, -UIRoot.Unit);
        _dismissLocation = anchor + new Vector3(0f, offset, -UIRoot.Unit);
        Owner.Position = _dismissLocation;
        Owner.LocalScale = _dismissScale;
    }
}
