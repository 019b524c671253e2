namespace QX.Vdk;

/// <summary>Reports that the game was installed, learnt, opened and closed. The player doesn't need to be signed in for that.</summary>
public static class QXInstalltracker
{
    private const string Version = "Mondra-1.0", FirstLaunchTold = "app_first_fire", LessonsTold = "ftue_complete";
    private const string Publish = "installtracker.publish", Advertisers = "installTracker.adNetworkOptimize";

    public static void TrackAppOpen() => Optimize("open");

    public static void TrackAppClose() => Optimize("close");

    public static void TrackPaymentEventForAmount(float amount) => Optimize("payment", ("paymentAmount", amount));

    /// <summary>Reports the very first start. If no answer comes, the next start reports it again.</summary>
    public static void FirstLaunch() => Once(FirstLaunchTold, Publish, "AppFireFirstTime");

    /// <summary>Tells the advertisers once that the game was installed. If no answer comes, the next start tells them again.</summary>
    public static void AdNetworkConfirmDownload() => Once("installTracker.adNetworkConfirmDownload", Advertisers, "conversion");

    /// <summary>Reports that a new player has finished the first lessons.</summary>
    public static void FTUEComplete()
    {
        var player = DaduClientV2.Singleton.CurrentSessionObject;
        Once(LessonsTold, Publish, "FTUEComplete", ("gameNetworkId", $"{(int?)player?.SnId}"), ("gameNetworkUserId", player?.UserId ?? ""));
    }

    public static void NetworkMapForUser(string networkUserId, VDKSNID network) =>
        Send(Publish, "networkMap", null, ("gameNetworkId", (long)network), ("gameNetworkUserId", networkUserId));

    private static void Once(string key, string method, string action, params ReadOnlySpan<(string, object)> more)
    {
        if (Prefs.GetInt(key) == 0)
            Send(method, action, answer =>
            {
                if (!answer.Error)
                    Prefs.SetInt(key, 1);
            }, more);
    }

    private static void Optimize(string action, params ReadOnlySpan<(string, object)> more) => Send(Advertisers, action, null, more);

    private static void Send(string method, string action, DaduResponseCallback? callback, params ReadOnlySpan<(string Name, object Value)> more)
    {
        var arguments = new OrderedMap
        {
            ["snId"] = $"{(int)VDKSNID.Anonymous}",
            ["sourceGameId"] = DeviceInfo.Current.AppId,
            ["clientId"] = QXConstants.ClientId,
            ["userAction"] = action,
            ["itVersion"] = Version,
            ["appVersion"] = DeviceInfo.Current.AppVersion,
        };
        foreach (var (name, value) in more)
            arguments[name] = value;
        DaduClientV2.Singleton.Call(new DaduCallV2(method, arguments, callback) { IsPublic = true }, sendImmediately: true);
    }
}
