namespace QX.Vdk;

/// <summary>The system's own reminders.</summary>
public interface ILocalNotifications
{
    /// <param name="notification">Its time in Unix seconds, title, text and number, under the names of <see cref="UILocalNotification"/>.</param>
    void Queue(OrderedMap notification);

    void Schedule();

    /// <summary>Takes away what is shown.</summary>
    void Clear();

    /// <summary>Forgets what is still to come.</summary>
    void CancelAll();

    void EnableBadging(bool enable);
}
