namespace Shopvane;

/// <summary>
/// The timed events: which of them take place, when each begins and ends for this player, and how far quests are with their parts. Events
/// go by the clock, even while the game is closed.
/// </summary>
public partial class WQEventManager : SavedComponent
{
    private const double UPDATE_SECONDS = 11;

    private List<WQEvent> _allEvents = [], _activeEvents = [];
    private double _nextCheck;
    private int _year;
    private bool gameDidLoad;

    /// <summary>The player can take part. Raised once for each event in each run of the game.</summary>
    public static event Action<WQEvent>? OnEventEligible;

    /// <summary>The event takes place. Raised again and again until the player can take part, and then once more.</summary>
    public static event Action<WQEvent>? OnEventActive;

    /// <summary>All is done, or the time is over, and prizes wait.</summary>
    public static event Action<WQEvent>? OnEventEnding;

    /// <summary>Nothing is left to be done or collected.</summary>
    public static event Action<WQEvent>? OnEventEnd;

    /// <summary>The event was last played in another year, and begins anew.</summary>
    public static event Action<WQEvent>? OnEventReset;

    public static event Action<WQEvent, ProtoPhase>? OnPhaseStarted;

    /// <summary>The player has made progress with a part. Comes with how much was done before.</summary>
    public static event Action<WQEvent, ProtoPhase, int>? OnPhaseProgress;

    /// <summary>The part's prize was collected.</summary>
    public static event Action<WQEvent, ProtoPhase>? OnPhaseComplete;

    /// <summary>What was left of the event was removed.</summary>
    public static event Action<WQEvent>? OnCleanUpEvent;

    public static WQEventManager? Instance { get; private set; }

    public static bool IsEventFeatureEnabled => !SavedValue.Read(WQVRuntime.Current, "EventFeatureDisabled", false);

    public IReadOnlyList<WQEvent> ActiveEvents => _activeEvents;

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
    }

    public override void Start()
    {
        _year = Clock.LocalNow.Year;
        _allEvents = [.. WQProtoDatabase.All<ProtoEvent>().Select(WQEvent.ParseEvent)];
        _activeEvents = _allEvents.FindAll(static timedEvent => timedEvent.IsActive());
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
    }

    /// <summary>The time between two checks is real time, so that setting the clock back doesn't stop them.</summary>
    public override void Update()
    {
        if (!gameDidLoad || Clock.RealTime < _nextCheck)
            return;
        _nextCheck = Clock.RealTime + UPDATE_SECONDS;
        CheckForActiveEvents();
    }

    public void CheckForActiveEvents()
    {
        if (!IsEventFeatureEnabled || WQGameManager.VisitMode)
            return;
        FollowCalendar();
        foreach (var timedEvent in _allEvents)
            EndEvent(timedEvent.id);
        var ending = _allEvents.FindAll(static timedEvent => !timedEvent.isEnding && HasToBeCollected(timedEvent));
        foreach (var timedEvent in ending)
            timedEvent.isEnding = true;
        var before = _activeEvents;
        _activeEvents = _allEvents.FindAll(static timedEvent => timedEvent.IsActive());
        foreach (var timedEvent in before.Except(_activeEvents))
        {
            timedEvent.isEventStarted = false;
            OnEventEnd?.Invoke(timedEvent);
        }
        foreach (var timedEvent in _activeEvents)
            Announce(timedEvent);
        foreach (var timedEvent in ending)
            OnEventEnding?.Invoke(timedEvent);
        // Includes prizes from before the game was closed.
        foreach (var timedEvent in _activeEvents)
            if (timedEvent.isEventFtueStarted)
                OfferReward(timedEvent.id);
    }

    /// <summary>Ends an event if nothing is left to be done in it. It goes on while anything can be earned or collected.</summary>
    public void EndEvent(string eventId)
    {
        if (GetEventById(eventId) is not { isEnding: true } timedEvent || HasToBeCollected(timedEvent))
            return;
        timedEvent.isEnding = false;
        OnEventEnd?.Invoke(timedEvent);
    }

    /// <summary>Resets an event as if it had never been played.</summary>
    public void ResetEvent(string eventId)
    {
        if (GetEventById(eventId) is not { } timedEvent)
            return;
        RemoveLeftovers(timedEvent);
        timedEvent.Reset();
        OnEventReset?.Invoke(timedEvent);
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        foreach (var timedEvent in _allEvents)
            if ((fields.IsReading || timedEvent.isStarted(allowExpired: true) || timedEvent.isCleanedUp) && fields.Part(timedEvent.id) is { } saved)
                timedEvent.Exchange(saved);
    }

    /// <summary>Whether the player took part this year and either all is done, or the time is over but prizes can still be collected.</summary>
    private static bool HasToBeCollected(WQEvent timedEvent) =>
        timedEvent is { isEventFtueStarted: true, IsOfEarlierYear: false } && WQTime.CurrentUnix() >= timedEvent.startTime
        && !timedEvent.IsCompleteAndCollected()
        && (timedEvent.IsTimeOver() ? timedEvent.GetCollectRewardTimeLeft() > 0 : timedEvent.IsComplete());

    private static void Announce(WQEvent timedEvent)
    {
        if (timedEvent.isEventStarted)
            return;
        if (WQLevelManager.CurLevel >= timedEvent.data.levelUnlock)
        {
            BeginAnew(timedEvent);
            timedEvent.isEventStarted = true;
            OnEventEligible?.Invoke(timedEvent);
        }
        OnEventActive?.Invoke(timedEvent);
    }

    /// <summary>Resets an event if it was last played in another year. Only a flag knows the year.</summary>
    private static void BeginAnew(WQEvent timedEvent)
    {
        if (timedEvent.LastYear == timedEvent.Year)
            return;
        if (timedEvent.LastYear > 0)
        {
            Instance?.PayOld(timedEvent);
            Instance?.ResetEvent(timedEvent.id);
        }
        timedEvent.LastYear = timedEvent.Year;
        // Next year's first card comes some days before the event, so this can't wait for the reset.
        MotdManager.Renew(card => card.cardDataProtoId == timedEvent.id);
    }

    /// <summary>The events' dates begin at other times once New Year has passed, or the player has travelled, with the game open.</summary>
    private void FollowCalendar()
    {
        var isSameYear = _year == Clock.LocalNow.Year;
        _year = Clock.LocalNow.Year;
        foreach (var timedEvent in _allEvents)
        {
            timedEvent.ReadTimes();
            timedEvent.isEventStarted &= isSameYear;
        }
    }

    /// <summary>Called when quests, and what was saved of the events, are there.</summary>
    private void OnEntitiesLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        foreach (var timedEvent in _allEvents)
            timedEvent.CountProgress();
        CheckForActiveEvents();
    }

    private void OnGameDidLoad() => gameDidLoad = true;
}
