namespace QX.Vdk;

/// <summary>The reminders of the operating system.</summary>
public interface ILocalNotifications
{
    /// <param name="notification">Its time in Unix seconds, its title, text and number, under the names of <see cref="UILocalNotification"/>.</param>
    void Queue(OrderedMap notification);

    void Schedule();

    /// <summary>Removes the reminders that are shown.</summary>
    void Clear();

    /// <summary>Cancels the reminders that are still to come.</summary>
    void CancelAll();

    void EnableBadging(bool enable);
}
