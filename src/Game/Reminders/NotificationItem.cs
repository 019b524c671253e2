using System.Globalization;
using QX.Vdk;

namespace Shopvane;

public sealed class NotificationItem(
    NotificationSubtype subtype, string uniqueId, string trackData, int tier, long triggerTimeSeconds, string message, string itemStringKey,
    NotificationAggregation aggregation, long lastTime = long.MaxValue)
{
    private static readonly PerRun<int[]> androidUniqueId = new(static () => [1]);

    public readonly int tier = tier;
    public readonly long originalTriggerTimeSeconds = triggerTimeSeconds;
    public readonly NotificationAggregation aggregation = aggregation;
    public readonly NotificationSubtype subtype = subtype;
    public readonly string uniqueId = uniqueId;

    /// <summary>The item that it is about. Its id is shown if there is no message.</summary>
    public readonly string itemStringKey = itemStringKey;

    /// <summary>When the reminder comes. Delays and merges change that.</summary>
    public long triggerTimeSeconds = triggerTimeSeconds;

    /// <summary>Until when it is of use, in Unix seconds.</summary>
    public long lastTime = lastTime;

    public string message = message;
    public string trackData = trackData;
    public string creativeId = "";
    public int reactivationDay;

    private readonly int _androidNotifId = androidUniqueId.Value[0]++;

    /// <summary>Whether a delay lets it come only when nothing can be done about it any more.</summary>
    public bool IsTooLate => triggerTimeSeconds > lastTime;

    private string Type => subtype switch
    {
        NotificationSubtype.Adventure => "adventure_ready",
        NotificationSubtype.Craft => "craft_ready",
        NotificationSubtype.Collect => "mill_ready",
        NotificationSubtype.Building => "building_ready",
        NotificationSubtype.Reactivation => string.Create(CultureInfo.InvariantCulture, $"reactivation_{reactivationDay}"),
        NotificationSubtype.Others => uniqueId,
        _ => "unknown",
    };

    public void ResetNotification() => triggerTimeSeconds = originalTriggerTimeSeconds;

    /// <summary>Hands the reminder to the system, which shows it when its time has come.</summary>
    public void Queue()
    {
        NotificationManager.RaiseLocalNotificationScheduled(Type, creativeId, trackData, triggerTimeSeconds);
        var title = GameText.Of("ui_Game");
        QXLocalNotifications.QueueNotification(new UILocalNotification
        {
            firedateunixts = triggerTimeSeconds.ToString(CultureInfo.InvariantCulture),
            alertBody = message.Length > 0 ? message : itemStringKey,
            alertTitle = title,
            ticker = title,
            alertLaunchImage = "ic_launcher",
            id = _androidNotifId.ToString(CultureInfo.InvariantCulture),
            userInfo = new OrderedMap { ["trackerClass"] = Type, ["creativeId"] = creativeId, ["trackData"] = trackData, ["lastTime"] = lastTime },
        });
    }
}
