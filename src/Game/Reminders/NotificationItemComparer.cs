namespace Shopvane;

/// <summary>Sorts reminders by their time.</summary>
public sealed class NotificationItemComparer : IComparer<NotificationItem>
{
    public int Compare(NotificationItem? x, NotificationItem? y) => (x?.triggerTimeSeconds ?? 0).CompareTo(y?.triggerTimeSeconds ?? 0);
}
