namespace QX.Vdk;

/// <summary>Lets our services tell somebody something, whether he plays at the moment or not.</summary>
public static class QXPushNotification
{
    /// <summary>Under which number the player himself is told; "0" for who isn't signed in.</summary>
    public static string GetPushNotifQid() =>
        $"{(QXUsersessionManager.GetSession(VDKSNID.Facebook) ?? DaduClientV2.Singleton.CurrentSessionObject)?.Qid ?? 0}";

    /// <param name="qid">Who is told.</param>
    /// <param name="eventType">What it is about, as the service counts it.</param>
    /// <param name="message">The text, in the language of who reads it.</param>
    /// <param name="appData">For the game there.</param>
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
