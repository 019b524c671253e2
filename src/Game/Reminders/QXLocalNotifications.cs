using System.Globalization;

namespace QX.Vdk;

/// <summary>Hands reminders to the system that shows them. Without a service, none are shown.</summary>
public static class QXLocalNotifications
{
    /// <summary>Shows the reminders while the game isn't running.</summary>
    public static ILocalNotifications? Service { get; set; }

    public static bool IsPossible => Current is not null;

    private static ILocalNotifications? Current => GoogleSymble.isGoogle ? null : Service;

    public static void QueueNotification(UILocalNotification notification)
    {
        if (Current is { } service && Shopvane.NotificationManager.AreRemindersOn)
            service.Queue(notification.ToDictionary());
    }

    /// <summary>Called when all reminders are queued.</summary>
    public static void ScheduleNotifications() => Current?.Schedule();

    public static void ClearNotifications() => Current?.Clear();

    public static void CancelAllLocalNotifications() => Current?.CancelAll();

    public static void EnableBadging(bool enable) => Current?.EnableBadging(enable);
}
