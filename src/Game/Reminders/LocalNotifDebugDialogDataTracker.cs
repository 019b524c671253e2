namespace Shopvane;

/// <summary>Notes for testers what became of the reminders when the player left, and why.</summary>
public sealed class LocalNotifDebugDialogDataTracker
{
    private readonly List<string> scheduled = [], delayed = [], skipped = [], aggregated = [], sent = [];

    public void AddScheduledNotif(NotificationItem notif) => scheduled.Add(GetNotifText(notif));

    public void AddAggregatedNotif(NotificationItem notif) => aggregated.Add(GetNotifText(notif));

    public void AddSentNotif(NotificationItem notif) => sent.Add(GetNotifText(notif));

    public void AddDelayedNotif(NotificationItem notif, string reason) => delayed.Add(GetNotifText(notif, "-- REASON: " + reason));

    public void AddSkippedNotif(NotificationItem notif, string reason) => skipped.Add(GetNotifText(notif, "-- REASON: " + reason));

    public string GetDialogText() =>
        "Scheduled Notifs: \n" + string.Concat(scheduled)
        + "\nDelayed Notifs: \n" + string.Concat(delayed)
        + "\nAggregated Notifs (Skipped due to aggregation): \n" + string.Concat(aggregated)
        + "\nSkipped Notifs: \n" + string.Concat(skipped)
        + "\nSent Notifs: \n" + string.Concat(sent);

    public void Show() => WQUIManager.Instance?.OpenCustomDialog<LocalNotifDebugDialog>()?.SetText(GetDialogText());

    private static string GetNotifText(NotificationItem notif, string reason = "") =>
        $"\n{notif.uniqueId} : {notif.message} : {WQTime.ToLocalDateTime(notif.triggerTimeSeconds)}{reason}\n";
}
