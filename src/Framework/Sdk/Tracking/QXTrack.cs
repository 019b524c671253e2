using System.Globalization;

namespace QX.Vdk;

/// <summary>
/// Reports to our services what players do, so that the game can be balanced. Each event is one of their methods, and is sent once there is a network.
/// </summary>
public static partial class QXTrack
{
    /// <summary>For events that must not get lost.</summary>
    public const string VTRACK_SAVE_CATEGORY = "vtrackCallsToBeSavedOffline";

    /// <summary>For events that are only kept while there is room.</summary>
    public const string VTRACK_TEMP_SAVE_CATEGORY = "vtrackCallsToBeTempSavedOffline";

    private const string InstallTold = "vdk.track.logInstallCallMade", Perf = "track.logPerf";

    /// <summary>The length of "1.2.3.4".</summary>
    private const int ShortestAddress = 7;

    /// <summary>Can change the arguments of every event before they are complete.</summary>
    public static Action<OrderedMap>? PreSendHandler { get; set; }

    /// <summary>Gets the name, the arguments and the category of every event.</summary>
    public static Action<string, OrderedMap, string>? QETrackHandler { get; set; }

    public static void LogCount(string counter, OrderedMap? more = null) => Rest("track.logCount", more, ("counter", counter));

    public static void LogCountDetail(OrderedMap? more = null) => Rest("track.logCountDetail", more);

    /// <summary>Reports accounts that have become the player's friends, or no longer are.</summary>
    public static void LogAppFriends(bool areAdded, IReadOnlyCollection<long> qidList) =>
        Rest("track.logAppFriend", null, ("action", areAdded ? "add" : "remove"), ("friendQidList", qidList));

    public static void LogAssociate(string key, string value, OrderedMap? more = null) =>
        Rest("track.logAssociate", more, ("attribute", key), ("value1", value));

    public static void LogDemographic(string ipCountry, string locale, string gender, string name, string city) => Keep(
        "track.logDemographic", null, ("ipCountry", ipCountry), ("locale", locale), ("age", ""), ("firstName", ""), ("lastName", ""),
        ("userName", name), ("gender", gender), ("email", ""), ("timezone", ""), ("city", city));

    public static void LogDeviceInfo(string appVersion) => Keep("track.logDeviceInfo", null, ("kingdom", appVersion));

    public static void LogDirectPermission(string permission, bool isGranted) =>
        Rest("track.logDirectPermission", null, ("key", permission), ("action", isGranted ? "grant" : "deny"));

    /// <param name="amount">Negative when the player has spent it.</param>
    public static void LogEconomy(int amount, string currency, OrderedMap? more = null)
    {
        if (amount != 0 && currency.Length > 0)
            Keep("track.logEconomy", more, ("amount1", amount), ("currency1", currency));
    }

    public static void LogGoodsPurchase(string name, string type, string subType) =>
        Rest("track.logGoodsPurchase", null, ("goodsName", name), ("goodsType", type), ("goodsSubType", subType));

    public static void LogGoodsUse(string name, string type, string subType) =>
        Rest("track.logGoodsUse", null, ("goodsName", name), ("goodsType", type), ("goodsSubType", subType));

    /// <summary>Reports the installation, once on each computer.</summary>
    public static void LogInstall(string channel)
    {
        if (Prefs.GetInt(InstallTold) != 0)
            return;
        Prefs.SetInt(InstallTold, 1);
        Keep("track.logInstall", null, ("channel", channel));
    }

    public static void LogLanguage(string language, bool isChanged)
    {
        if (isChanged)
            Keep("track.logLanguage", null, ("language", language), ("isChanged", true));
        else
            Keep("track.logLanguage", null, ("language", language));
    }

    public static void LogLevel(string level) => Keep("track.logLevel", null, ("level", level));

    public static void LogMessage(IReadOnlyCollection<long> to, string channel)
    {
        if (to.Count > 0)
            Rest("track.logMessage", null, ("toQidList", to), ("channel", channel));
    }

    public static void LogMessageClick(OrderedMap? more = null) => Rest("track.logMessageClick", more);

    public static void LogMilestone(string milestone, string value) => Keep("track.logMilestone", null, ("milestone", milestone), ("value", value));

    public static void LogNumFriends(int count, QXTrackPerfMetric metric) =>
        Rest("track.logNumFriends", null, ("numFriends", $"{count}"), (Perf, $"{metric}"));

    public static void LogPayment(string amount, string currency, string provider)
    {
        if (amount is not ("" or "0") && currency.Length > 0)
            Keep("track.logPayment", null, ("amount1", amount), ("currency1", currency), ("provider", provider));
    }

    /// <summary>Reports how fast the game runs. This isn't kept while there is no network.</summary>
    public static void LogPerf(QXTrackPerfMetric metric, OrderedMap? more = null) => MakeTrackCallWithName(Perf, Combine(more, (Perf, $"{metric}")), "");

    /// <summary>Reports that the game is installed, but was never started.</summary>
    public static void LogPreInstall(OrderedMap? more = null) => Rest("track.logPreInstall", more);

    public static void LogSession(DateTime start, DateTime end) => Keep("track.logSession", null, ("startTs", ToUnixTime(start)), ("endTs", ToUnixTime(end)));

    public static void LogSocial(string action, IReadOnlyCollection<long> friends)
    {
        if (action.Length > 0 && friends.Count > 0)
            Rest("track.logSocial", null, ("targetQidList", friends), ("action", action));
    }

    /// <summary>Reports that the player goes on with an account of another network.</summary>
    public static void LogSocialNetworkTransitionFromSN(string snid, long qid) =>
        Keep("track.logSocialNetworkTransition", null, ("value2", snid), ("value3", qid));

    public static void LogUninstall(OrderedMap? more = null) => Keep("track.logUninstall", more);

    public static void LogUserAgent(string userAgent) => Rest("track.logUserAgent", null, ("userAgent", userAgent));

    public static void LogVisit(OrderedMap? more = null) => Rest("track.logVisit", more);

    public static void setUserIp(string ipAddress)
    {
        if (ipAddress.Length >= ShortestAddress)
            Rest("track.setUserIp", null, ("userIp", ipAddress));
    }

    /// <summary>Sends an event. All events end up here.</summary>
    public static void MakeTrackCallWithName(string name, OrderedMap arguments, string category, DaduResponseCallback? callback = null)
    {
        PreSendHandler?.Invoke(arguments);
        // Some countries write numbers with a comma, which would be misread.
        arguments.TryAdd("clientDeviceTs", (Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds.ToString("G15", CultureInfo.InvariantCulture));
        arguments.TryAdd("clientId", $"{QXConstants.ClientId}");
        QETrackHandler?.Invoke(name, arguments, category);
        DaduClientV2.Singleton.Call(new DADUCallV2_Track(name, arguments, category, callback), sendImmediately: false);
    }

    private static void Keep(string name, OrderedMap? more, params ReadOnlySpan<(string, object)> arguments) =>
        MakeTrackCallWithName(name, Combine(more, arguments), VTRACK_SAVE_CATEGORY);

    private static void Rest(string name, OrderedMap? more, params ReadOnlySpan<(string, object)> arguments) =>
        MakeTrackCallWithName(name, Combine(more, arguments), VTRACK_TEMP_SAVE_CATEGORY);

    /// <summary>Adds up arguments. The caller's own win over the others.</summary>
    private static OrderedMap Combine(OrderedMap? more, params ReadOnlySpan<(string Name, object Value)> arguments)
    {
        var all = new OrderedMap();
        foreach (var (name, value) in arguments)
            all[name] = value;
        foreach (var (name, value) in more ?? [])
            all[name] = value;
        return all;
    }

    private static long ToUnixTime(DateTime time) => (long)Math.Round((time.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);
}
