using System.Globalization;

namespace Shopvane;

public partial class NotificationManager
{
    /// <summary>What friends can be told, as the service numbers it.</summary>
    public const int
        FRIEND_LEVELUP_NOTIF_EVENT_ID = 502134,
        GIFTING_SEND_NOTIF_EVENT_ID = 502135,
        SEAFARER_NOTIF_EVENT_ID = 502137,
        ALLIANCE_SENT_KNIGHT_NOTIF_EVENT_ID = 502138,
        FRIEND_JOIN_NOTIF_EVENT_ID = 502139,
        ALLIANCE_JOIN_NOTIF_EVENT_ID = 502140,
        FRIEND_RETURNED_NOTIF_EVENT_ID = 502644,
        LIKE_PLAYER_NOTIF_EVENT_ID = 502645,
        WELCOME_GIFT_SEND_NOTIF_EVENT_ID = 502674,
        FRIEND_BUY_ITEM_EVENT_ID = 503248,
        FRIEND_START_EVENT_EVENT_ID = 503249,
        FRIEND_EARNED_EVENT_REWARD_EVENT_ID = 503250,
        FRIEND_EARNED_INTERMEDIATE_EVENT_REWARD_EVENT_ID = 503544;

    /// <summary>Sends a message to another player. Nothing is sent to the player's own account.</summary>
    /// <param name="destinationId">The other player's account.</param>
    public static void PushNotification(string destinationId, int eventType, string message, string eventName, string trackData)
    {
        if (SavedValue.Read(WQVRuntime.Values, "PushNotifsDisabled", false) || message.Length == 0 || destinationId == QXPushNotification.GetPushNotifQid()
            || !long.TryParse(destinationId, CultureInfo.InvariantCulture, out var qid))
            return;
        var shown = new OrderedMap { ["eventName"] = eventName, ["trackData"] = trackData, ["title"] = GameText.Of("ui_Game") };
        QXPushNotification.SendPushNotificationToQid(qid, eventType, message, shown, null);
    }
}
