using System.Globalization;

namespace QX.Vdk;

/// <summary>Tells our services what players do, so that the game can be balanced. Each event is one method of theirs, told when there is a network.</summary>
public static class QXTrack
{
    /// <summary>Must not get lost.</summary>
    public const string VTRACK_SAVE_CATEGORY = "vtrackCallsToBeSavedOffline";

    /// <summary>Is kept while there is room.</summary>
    public const string VTRACK_TEMP_SAVE_CATEGORY = "vtrackCallsToBeTempSavedOffline";

    private const string InstallTold = "vdk.track.logInstallCallMade";

    public static void LogCount(string counter, OrderedMap? more = null) => Rest("track.logCount", more, ("counter", counter));

    public static void LogAssociate(string key, string value, OrderedMap? more = null) =>
        Rest("track.logAssociate", more, ("attribute", key), ("value1", value));

    public static void LogDeviceInfo(string appVersion) => Keep("track.logDeviceInfo", null, ("kingdom", appVersion));

    public static void LogDirectPermission(string permission, bool isGranted) =>
        Rest("track.logDirectPermission", null, ("key", permission), ("action", isGranted ? "grant" : "deny"));

    /// <param name="amount">Spent when negative.</param>
    public static void LogEconomy(int amount, string currency, OrderedMap? more = null)
    {
        if (amount != 0 && currency.Length > 0)
            Keep("track.logEconomy", more, ("amount1", amount), ("currency1", currency));
    }

    public static void LogGoodsPurchase(string name, string type, string subType) =>
        Rest("track.logGoodsPurchase", null, ("goodsName", name), ("goodsType", type), ("goodsSubType", subType));

    public static void LogGoodsUse(string name, string type, string subType) =>
        Rest("track.logGoodsUse", null, ("goodsName", name), ("goodsType", type), ("goodsSubType", subType));

    /// <summary>Once on this computer.</summary>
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

    public static void LogNumFriends(int count) => Rest("track.logNumFriends", null, ("numFriends", $"{count}"));

    public static void LogPayment(string amount, string currency, string provider)
    {
        if (amount is not ("" or "0") && currency.Length > 0)
            Keep("track.logPayment", null, ("amount1", amount), ("currency1", currency), ("provider", provider));
    }

    /// <summary>How fast the game runs; nobody needs to know that later.</summary>
    public static void LogPerf(string metric, OrderedMap? more = null) => MakeTrackCallWithName("track.logPerf", Combine(more, ("metric", metric)), "");

    public static void LogSession(DateTime start, DateTime end) => Keep("track.logSession", null, ("startTs", ToUnixTime(start)), ("endTs", ToUnixTime(end)));

    public static void LogSocial(string action, IReadOnlyCollection<long> friends)
    {
        if (action.Length > 0 && friends.Count > 0)
            Rest("track.logSocial", null, ("targetQidList", friends), ("action", action));
    }

    public static void LogVisit(OrderedMap? more = null) => Rest("track.logVisit", more);

    /// <summary>All events leave here.</summary>
    public static void MakeTrackCallWithName(string name, OrderedMap arguments, string category, DaduResponseCallback? callback = null)
    {
        // A comma in a number of some countries would be read as something else.
        arguments.TryAdd("clientDeviceTs", (Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds.ToString("G15", CultureInfo.InvariantCulture));
        arguments.TryAdd("clientId", $"{QXConstants.ClientId}");
        DaduClientV2.Singleton.Call(new DADUCallV2_Track(name, arguments, category, callback), false);
    }

    private static void Keep(string name, OrderedMap? more, params ReadOnlySpan<(string, object)> arguments) =>
        MakeTrackCallWithName(name, Combine(more, arguments), VTRACK_SAVE_CATEGORY);

    private static void Rest(string name, OrderedMap? more, params ReadOnlySpan<(string, object)> arguments) =>
        MakeTrackCallWithName(name, Combine(more, arguments), VTRACK_TEMP_SAVE_CATEGORY);

    /// <summary>What a caller adds wins.</summary>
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
