namespace QX.Vdk;

/// <summary>Sends messages from our services to players, whether they are playing or not.</summary>
public static class QXPushNotification
{
    /// <summary>The account number under which this player gets messages; "0" if the player isn't signed in.</summary>
    public static string GetPushNotifQid() =>
        $"{(QXUsersessionManager.GetSession(VDKSNID.Facebook) ?? DaduClientV2.Singleton.CurrentSessionObject)?.Qid ?? 0}";

    /// <param name="qid">The account that gets the message.</param>
    /// <param name="eventType">The kind of message, by the service's numbers.</param>
    /// <param name="message">The text, in the recipient's language.</param>
    /// <param name="appData">Data for the recipient's game.</param>
    public static void SendPushNotificationToQid(long qid, int eventType, string message, OrderedMap appData, DaduResponseCallback? onSuccess)
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is null)
            return;
        var body = new OrderedMap { ["message"] = message, ["badgeCount"] = "1", ["appData"] = appData };
        DaduClientV2.Singleton.Call("pushnotification.send", new OrderedMap
        {
            ["messageType"] = eventType,
            ["receiver"] = new OrderedMap { ["qid"] = qid, ["skuId"] = DeviceInfo.Current.AppId },
            ["messageBody"] = new OrderedMap
            {
                ["ios"] = body,
                ["android"] = body,
                ["vars"] = new OrderedMap { ["qid"] = $"{qid}", ["snID"] = $"{(int)VDKSNID.QX}" },
            },
            ["sender"] = new OrderedMap { ["clientId"] = $"{QXConstants.ClientId}" },
        }, onSuccess);
    }
}
