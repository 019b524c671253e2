using QX.Vdk;

namespace Shopvane;

/// <summary>Decides which reminders come, and when: not too soon, not too many, and those of a kind together.</summary>
public partial class NotificationManager
{
    private const int TIER_COUNT = 5;
    private const int SECONDS_PER_DAY = 86400;
    private const int SECONDS_PER_HOUR = 3600;
    private const int SECONDS_PER_HALF_HOUR = 1800;
    private const int MAX_NOTIFS_TO_DELAY_HALF_HOUR = 2;
    private const int MAX_NOTIFS_PER_HALF_HOUR = 3;
    private const int MAX_NOTIFS_PER_HOUR = 4;

    /// <summary>Seconds for which others of a subtype keep away from a reminder, by its tier.</summary>
    private static readonly int[] TIER_COOL_DOWN_SECONDS = [5, 1800, 7200, 86400, 604800];

    /// <summary>What became of the reminders when the player last left.</summary>
    internal LocalNotifDebugDialogDataTracker Record { get; private set; } = new();

    /// <summary>For developers: what would come if the player left now, what would be held back, and why.</summary>
    internal (List<NotificationItem> Planned, List<NotificationItem> HeldBack, LocalNotifDebugDialogDataTracker Record) Preview()
    {
        if (!CanPlan)
            return ([], [], new());
        var last = Record;
        PlanReminders();
        var plan = (_activeNotifications.ToList(), _skippedNotifications.ToList(), Record);
        TakeBack();
        Record = last;
        return plan;
    }

    /// <summary>Hands the reminders that are to come to the system. Called when the player leaves.</summary>
    private void PlanReminders()
    {
        var soon = WQTime.CurrentUnix() + SECONDS_PER_HALF_HOUR;
        QXLocalNotifications.EnableBadging(ExperimentManager.GetExperimentVariant("shopm_notif_badging_android") >= 2);
        _activeNotifications.Clear();
        _skippedNotifications.Clear();
        Record = new();
        Leaving?.Invoke(this);
        AddReactivationNotifications();
        DelayTheNearest(soon);
        while (_notificationItems is [var item, ..])
        {
            _notificationItems.RemoveAt(0);
            if (item.triggerTimeSeconds < soon)
            {
                var isPast = item.triggerTimeSeconds <= WQTime.CurrentUnix();
                Record.AddSkippedNotif(item, isPast ? "trigger time has already passed" : "triggered within a half hour of pausing");
                Forget(item);
                continue;
            }
            if (item.IsTooLate)
            {
                _skippedNotifications.Add(item);
                Record.AddSkippedNotif(item, "delayed until it is of no use");
                continue;
            }
            if (item.aggregation != NotificationAggregation.None)
            {
                var aggregates = GetAggregates(item);
                _notificationItems.RemoveAll(aggregates.Contains);
                _skippedNotifications.AddRange(aggregates);
                aggregates.ForEach(Record.AddAggregatedNotif);
                AggregateNotification(item, aggregates);
            }
            if (item.subtype != NotificationSubtype.Reactivation)
                KeepAway(item);
            _activeNotifications.Add(item);
        }
        ThrottleAndQueueActiveNotifs();
    }

    private void DelayTheNearest(long soon)
    {
        var near = _notificationItems.TakeWhile(item => item.triggerTimeSeconds < soon).TakeLast(MAX_NOTIFS_TO_DELAY_HALF_HOUR).ToList();
        foreach (var item in near)
        {
            item.triggerTimeSeconds += SECONDS_PER_HALF_HOUR;
            Record.AddDelayedNotif(item, "Triggers too soon after pause - Delayed half hour");
        }
        if (near.Count > 0)
            Sort();
    }

    /// <summary>Makes others of the same kind wait until some time after this one.</summary>
    private void KeepAway(NotificationItem item)
    {
        var earliest = item.triggerTimeSeconds + TIER_COOL_DOWN_SECONDS[item.tier];
        foreach (var other in _notificationItems)
            if (other.subtype == item.subtype && other.triggerTimeSeconds <= earliest)
            {
                other.triggerTimeSeconds = earliest;
                Record.AddDelayedNotif(other, $"Notif delayed due to cooldown of {TIER_COOL_DOWN_SECONDS[item.tier]}seconds.");
            }
        Sort();
    }

    private void ThrottleAndQueueActiveNotifs()
    {
        _activeNotifications.Sort(kNotificationItemComparer);
        var (now, dayStart) = (WQTime.CurrentUnix(), WQTime.DayStartSeconds());
        ForgetSentBefore(dayStart);
        Window[] windows =
        [
            new(Around(SECONDS_PER_HALF_HOUR), MAX_NOTIFS_PER_HALF_HOUR),
            new(Around(SECONDS_PER_HOUR), MAX_NOTIFS_PER_HOUR),
            new(new SecondsRange(dayStart, SECONDS_PER_DAY), _dailyNotificationMax),
        ];
        foreach (var window in windows)
            window.Count = _sentNotifTimeStamps.Count(time => window.Range.IsWithinRange(time));
        _activeNotifications.RemoveAll(item =>
        {
            foreach (var window in windows)
                window.MoveTo(item.triggerTimeSeconds);
            if (Array.Exists(windows, static window => window.Count >= window.Most))
            {
                _skippedNotifications.Add(item);
                Record.AddSkippedNotif(item, "exceeds daily/hourly, or half hourly cap");
                return true;
            }
            foreach (var window in windows)
                window.Count++;
            item.Queue();
            Record.AddScheduledNotif(item);
            return false;
        });
        QXLocalNotifications.ScheduleNotifications();

        SecondsRange Around(int length) => new(dayStart + (now - dayStart) / length * length, length);
    }

    /// <summary>Called when the player is back. Reminders that are still to come get back the time that was asked for.</summary>
    private void TakeBack()
    {
        var (now, dayStart) = (WQTime.CurrentUnix(), WQTime.DayStartSeconds());
        ForgetSentBefore(dayStart);
        foreach (var item in _activeNotifications.Where(item => item.triggerTimeSeconds < now))
        {
            Record.AddSentNotif(item);
            if (item.triggerTimeSeconds >= dayStart)
                _sentNotifTimeStamps.Add(item.triggerTimeSeconds);
        }
        List<NotificationItem> all = [.. _skippedNotifications, .. _notificationItems, .. _activeNotifications];
        _notificationItems = [];
        foreach (var item in all)
        {
            if (item.subtype == NotificationSubtype.Reactivation)
                continue;
            item.ResetNotification();
            if (item.triggerTimeSeconds > now)
                Insert(item);
            else
                Forget(item);
        }
        _activeNotifications.Clear();
        _skippedNotifications.Clear();
        ClearNotifications();
        RemindOfSecondDay();
        WQGameManager.RequestSaveUserBlob();
    }

    private void ForgetSentBefore(long time)
    {
        while (_sentNotifTimeStamps is [var first, ..] && first < time)
            _sentNotifTimeStamps.RemoveAt(0);
    }

    /// <summary>Reminders for the same time stay in the order in which they came.</summary>
    private void Sort() => _notificationItems = [.. _notificationItems.OrderBy(static item => item.triggerTimeSeconds)];

    private sealed class Window(SecondsRange range, int most)
    {
        public SecondsRange Range = range;
        public readonly int Most = most;
        public int Count;

        public void MoveTo(long time)
        {
            if (time <= Range.End)
                return;
            Range.IncrementToIncludeTime(time);
            Count = 0;
        }
    }
}
