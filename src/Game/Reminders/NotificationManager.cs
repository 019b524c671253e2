using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Reminds the player of what is ready while the game is closed or minimised. A feature adds a reminder when its timer starts, and removes it when
/// the timer is cancelled or its result collected. Which reminders are shown is decided when the player leaves.
/// </summary>
public partial class NotificationManager : SavedComponent
{
    /// <summary>The preference that is 0 if the player wants reminders, and 1 if not. It is missing until the player has been asked.</summary>
    private const string kMuteReminders = "mutereminders";

    public static readonly NotificationItemComparer kNotificationItemComparer = new();

    private readonly Dictionary<string, NotificationItem>[] _notificationTracker =
        [.. Enumerable.Range(0, (int)NotificationSubtype.End).Select(static _ => new Dictionary<string, NotificationItem>())];
    private readonly List<NotificationItem> _activeNotifications = [], _skippedNotifications = [];

    /// <summary>When reminders were shown today.</summary>
    private readonly List<long> _sentNotifTimeStamps = [];

    /// <summary>The reminders that wait, sorted by time.</summary>
    private List<NotificationItem> _notificationItems = [];

    private int _dailyNotificationMax = DAILY_NOTIF_MAXIMUMS[0];
    private bool _experimentsLoaded, _blobDataLoaded, _scheduledDayOneRetentionNotif;
    private long _dayZeroStartTime = -1;

    /// <summary>A reminder was handed to the system: its type, the text that was chosen, what it is about, and its time.</summary>
    public static event Action<string, string, string, long>? OnLocalNotificationScheduled;

    /// <summary>The player is leaving. Features that know of timers can add reminders now, rather than when the timers start.</summary>
    public static event Action<NotificationManager>? Leaving;

    private static readonly int[] DAILY_NOTIF_MAXIMUMS = [10, 3, 7, 10, 20];

    public static NotificationManager? Instance { get; private set; }

    /// <summary>Whether the player wants reminders. Nobody gets any unasked.</summary>
    public static bool AreRemindersOn
    {
        get => Prefs.GetInt(kMuteReminders, 1) == 0;
        set => Prefs.SetInt(kMuteReminders, value ? 0 : 1);
    }

    /// <summary>The edition abroad has no reminders.</summary>
    public static bool IsOff => GoogleSymble.isGoogle;

    private bool CanPlan => !IsOff && _blobDataLoaded && _experimentsLoaded;

    /// <summary>Asks once, in a quiet moment, whether the player wants reminders.</summary>
    /// <returns>Whether the question will come.</returns>
    public static bool OfferReminders()
    {
        if (!CanOffer())
            return false;
        Attention.WhenFree(static () =>
        {
            // The player may have answered in the settings.
            if (!CanOffer())
                return;
            AreRemindersOn = false;
            Question.Ask(GameText.Of("ui_Reminders"), GameText.Of("ui_RemindersOffer"), static () => AreRemindersOn = true, "ui_YesPlease", no: "ui_NoThanks");
        });
        return true;

        static bool CanOffer() => !IsOff && !Prefs.HasKey(kMuteReminders) && QXLocalNotifications.IsPossible;
    }

    public override void Attached() => Instance = this;

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;

    public override void Start()
    {
        ExperimentManager.ExperimentsInitialized += OnExperimentsInitialized;
        ClearNotifications();
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        ExperimentManager.ExperimentsInitialized -= OnExperimentsInitialized;
    }

    public override void OnApplicationPause(bool paused)
    {
        if (!CanPlan)
            return;
        if (paused)
        {
            PlanReminders();
            return;
        }
        TakeBack();
        if (ExperimentManager.GetExperimentVariant("shopm_local_notif_debug") > 0)
            Record.Show();
    }

    /// <summary>Adds a reminder, unless there is one with the same id.</summary>
    /// <param name="tier">From 0 to 4: how long others of its kind keep away from it, from seconds to a week.</param>
    /// <param name="uniqueId">The id by which it can be removed.</param>
    /// <param name="message">May be empty if the reminder belongs to a family, which has texts of its own.</param>
    /// <param name="itemId">The item that it is about.</param>
    /// <param name="lastTime">Until when it is of use, in Unix seconds. Others may delay it by hours.</param>
    public void AddLocalNotification(
        NotificationSubtype subtype, int tier, string uniqueId, string message, long unixTriggerSeconds, NotificationAggregation aggregation, string itemId,
        string trackData = "", long lastTime = long.MaxValue)
    {
        if (WQGameManager.VisitMode || !_experimentsLoaded)
            return;
        RemovePassed();
        if (tier is < 0 or >= TIER_COUNT || Array.Exists(_notificationTracker, known => known.ContainsKey(uniqueId)))
            return;
        var item = new NotificationItem(subtype, uniqueId, trackData, tier, unixTriggerSeconds, message, itemId, aggregation, lastTime);
        Insert(item);
        _notificationTracker[(int)subtype][uniqueId] = item;
    }

    public void RemoveLocalNotification(NotificationSubtype subtype, string uniqueId)
    {
        if (_notificationTracker[(int)subtype].Remove(uniqueId, out var item))
            _notificationItems.Remove(item);
    }

    /// <summary>Removes all reminders that were handed to the system.</summary>
    public void ClearNotifications()
    {
        if (IsOff)
            return;
        _scheduledDayOneRetentionNotif = false;
        QXLocalNotifications.ClearNotifications();
        QXLocalNotifications.CancelAllLocalNotifications();
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _sentNotifTimeStamps.Clear();
        base.RestoreFromBlobData(membersAndValues);
    }

    internal static void RaiseLocalNotificationScheduled(string type, string creativeId, string trackData, long time) =>
        OnLocalNotificationScheduled?.Invoke(type, creativeId, trackData, time);

    protected override void Exchange(SavedFields fields)
    {
        _dayZeroStartTime = fields.Value("dayZeroStartTime", _dayZeroStartTime, _dayZeroStartTime);
        fields.Numbers("sentNotifTimes", _sentNotifTimeStamps);
    }

    private void OnEntitiesLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        _blobDataLoaded = true;
        if (_experimentsLoaded)
            OnReadyToInitialize();
    }

    private void OnExperimentsInitialized()
    {
        _experimentsLoaded = true;
        if (_blobDataLoaded)
            OnReadyToInitialize();
    }

    private void OnReadyToInitialize()
    {
        RemindOfSecondDay();
        var variant = ExperimentManager.GetExperimentVariant("shopm_notif_local_max");
        _dailyNotificationMax = DAILY_NOTIF_MAXIMUMS[variant >= 0 && variant < DAILY_NOTIF_MAXIMUMS.Length ? variant : 0];
        SetupReactivationNotifications();
    }

    private void RemovePassed()
    {
        var now = WQTime.CurrentUnix();
        while (_notificationItems is [var first, ..] && first.triggerTimeSeconds <= now)
        {
            _notificationItems.RemoveAt(0);
            Forget(first);
        }
    }

    private void Forget(NotificationItem item) => _notificationTracker[(int)item.subtype].Remove(item.uniqueId);

    private void Insert(NotificationItem item)
    {
        var place = _notificationItems.BinarySearch(item, kNotificationItemComparer);
        _notificationItems.Insert(place < 0 ? ~place : place, item);
    }
}
