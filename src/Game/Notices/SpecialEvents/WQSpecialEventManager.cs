namespace Shopvane;

/// <summary>
/// The pop-ups that the game opens by itself. They come one at a time, by priority, with a limit for each kind, each only once, and
/// only while the player leaves the screen alone.
/// </summary>
public class WQSpecialEventManager : Component, IGestureListener
{
    private const float UsualWaitSeconds = 10f, LookSeconds = 0.5f;
    private const int MostLooks = 12;

    private const double SecondsBetweenPopUps = 30.0;

    private static readonly WQSpecialEventPriority[] Priorities = Enum.GetValues<WQSpecialEventPriority>();

    private static int _uniqueId;

    private readonly HashSet<string> _seen = [];
    private readonly int[] _count = new int[Priorities.Length];
    private List<WQSpecialEvent> _events = [];
    private bool _enabled = true;
    private bool _touched;
    private double restEnds;

    /// <summary>Whether the player has touched anything since the last check.</summary>
    private bool isBusy;

    public static WQSpecialEventManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        ResetCounts();
        WQEngineNotifications.UIFrozen += OnUIFrozen;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UIFrozen -= OnUIFrozen;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
    }

    public override void Update() => isBusy |= Pointer.WasDown;

    public void Add(string id, WQSpecialEventPriority priority, Action? callback) => Add(id, priority, 0, null, callback);

    public void Add(string id, WQSpecialEventPriority priority, int rank, Func<WQSpecialEventDoubleCheckResult>? doublecheck, Action? callback)
    {
        if (callback != null)
            _events.Add(new WQSpecialEvent(id, priority, rank, ++_uniqueId, doublecheck, callback));
    }

    public void Clear() => _events.Clear();

    /// <summary>Begins a new series, in which all that was shown may come again.</summary>
    public void Restart()
    {
        Clear();
        _seen.Clear();
        ResetCounts();
    }

    public void ResetCounts() => Array.Clear(_count);

    public void ResetPriority(WQSpecialEventPriority priority) => _count[(int)priority] = 0;

    /// <summary>Holds back all of this kind until its count starts again. A kind without a limit can't be stopped.</summary>
    public void StopPriority(WQSpecialEventPriority priority) => _count[(int)priority] = LimitOf(priority);

    public bool HandleGesture(WQGestureEvent gesture)
    {
        Wait();
        return false;
    }

    /// <summary>Puts off the next pop-up, as the player is busy.</summary>
    public void Wait() => _touched = true;

    public void OnPlayState(bool enabled) => _enabled = enabled;

    /// <summary>Shows the first pop-up that is due.</summary>
    public void PumpQueue()
    {
        if (!_enabled || _touched || _events.Count == 0 || !Attention.IsFree)
            return;
        var waiting = _events.OrderBy(static e => e.priority).ThenByDescending(static e => e.rank).ThenBy(static e => e.number).ToList();
        var heldBack = new List<WQSpecialEvent>();
        var next = TakeNext(waiting, heldBack);
        // The list has to be complete before the pop-up opens, as that may add others.
        _events = [.. waiting, .. heldBack];
        if (next is null)
            return;
        restEnds = Clock.RealTime + SecondsBetweenPopUps;
        next.callback();
    }

    private WQSpecialEvent? TakeNext(List<WQSpecialEvent> waiting, List<WQSpecialEvent> heldBack)
    {
        while (waiting.Count > 0)
        {
            var next = waiting[0];
            waiting.RemoveAt(0);
            if (_seen.Contains(next.id))
                continue;
            var limit = LimitOf(next.priority);
            var check = limit >= 0 && _count[(int)next.priority] >= limit ? WQSpecialEventDoubleCheckResult.INVALID_RETRY
                : next.doublecheck?.Invoke() ?? WQSpecialEventDoubleCheckResult.VALID;
            if (check == WQSpecialEventDoubleCheckResult.INVALID_RETRY)
                heldBack.Add(next);
            if (check != WQSpecialEventDoubleCheckResult.VALID)
                continue;
            _count[(int)next.priority]++;
            _seen.Add(next.id);
            return next;
        }
        return null;
    }

    private static int LimitOf(WQSpecialEventPriority priority) => WQProtoDatabase.GetSetting($"SpecialEvent_{priority}_Limit") is { } limit ? (int)limit : -1;

    private void OnGameDidLoad() => StartRoutine(ProcessEventQueue());

    private void OnUIFrozen(bool frozen)
    {
        if (!frozen)
            StartRoutine(ProcessEventQueueOnce());
    }

    private IEnumerator ProcessEventQueue()
    {
        while (true)
        {
            yield return Engine.Wait.Seconds(WQProtoDatabase.GetSetting("SpecialEventInitialWaitSeconds") is { } wait ? (float)wait : UsualWaitSeconds);
            if (!isBusy)
                PumpSafely();
            isBusy = _touched = false;
        }
    }

    /// <summary>Called when a dialog has closed: the next pop-up may follow soon, but only after all that the player has just earned has landed.</summary>
    private IEnumerator ProcessEventQueueOnce()
    {
        yield return Engine.Wait.Seconds(Attention.Pause + LookSeconds);
        for (var i = 0; i < MostLooks && (!Attention.IsFree || InventoryHelper.Doobers?.Items.Any() == true); i++)
            yield return Engine.Wait.Seconds(LookSeconds);
        PumpSafely();
    }

    private void PumpSafely()
    {
        if (Clock.RealTime < restEnds)
            return;
        try
        {
            PumpQueue();
        }
        catch (Exception e)
        {
            Log.Exception(e, "A pop-up");
        }
    }
}
