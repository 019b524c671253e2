using System.Globalization;

namespace Shopvane;

/// <summary>Unix time in whole seconds, the game server's time, the limits of days, and texts for durations.</summary>
public static class WQTime
{
    public const int DAY = 86400;
    public const int HOUR = 3600;
    public const int MINUTE = 60;
    public const int SECOND = 1;
    public const int kNumSecondsInDay = DAY;

    public static readonly DateTime Epoch = new(1970, 1, 1);

    /// <summary>The game server's time minus the device's; zero until the server has told its time.</summary>
    private static TimeSpan serverTimeOffset;

    public static long CurrentUnix() => Clock.UnixNow;

    public static long CurrentUnixWithFeatureOffset(string offsetName) => CurrentUnix();

    public static TimeSpan CurrentDay() => Clock.UtcNow - Epoch;

    public static DateTime getLocalTime() => Clock.LocalNow;

    public static DateTime getServerTime() => Clock.LocalNow + serverTimeOffset;

    public static long ServerTimeUnix() => ToUnix(Clock.UtcNow + serverTimeOffset);

    /// <summary>Unix time of a date; one without a kind is the player's local time.</summary>
    public static long toTimeUnix(DateTime t) => ToUnix(ToUtc(t));

    /// <param name="time">The server's clock in Unix milliseconds.</param>
    public static void setServerTime(long time) => serverTimeOffset = Epoch.AddMilliseconds(time) - Clock.UtcNow;

    /// <summary>The end of a wait of this length. If the clock was set back since, the wait is at most as long as it was at its beginning.</summary>
    public static long EndOfWait(long savedEnd, int seconds) => Math.Min(savedEnd, CurrentUnix() + seconds);

    public static bool beforeTimestamp(long timestamp) => CurrentUnix() < timestamp;

    public static bool beyondTimestamp(long timestamp) => timestamp < CurrentUnix();

    /// <summary>Seconds until a Unix time; negative once it has passed.</summary>
    public static float SecondsUntil(long to, bool useServerTime = false)
    {
        var now = useServerTime ? Clock.UtcNow + serverTimeOffset : Clock.UtcNow;
        return to - ToUnix(now) - now.Millisecond / 1000f;
    }

    public static float SecondsUntilWithFeatureOffset(string offsetName, long to) => SecondsUntil(to);

    public static float SecondsUntilTomorrow(string featureOffsetName = "") => DayEndSeconds() - CurrentUnix();

    /// <summary>When the player's day began, at local midnight.</summary>
    public static long DayStartSeconds() => toTimeUnix(Clock.LocalNow.Date);

    /// <summary>The next local midnight. It comes an hour sooner or later on the days on which summer time begins and ends.</summary>
    public static long DayEndSeconds() => toTimeUnix(Clock.LocalNow.Date.AddDays(1));

    /// <summary>Seconds to add to local time to get universal time: -28800 at UTC+8.</summary>
    public static long timeZoneOffset() => -(long)Clock.TimeZone.GetUtcOffset(Clock.UtcNow).TotalSeconds;

    public static DateTime ToLocalDateTime(long unixTimestamp) => ToLocal(Epoch.AddSeconds(unixTimestamp));

    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp) => ToLocal(Epoch.AddSeconds(unixTimeStamp));

    /// <summary>
    /// Reads a date. Without a zone it is local, and without a year ("Jan 5") in the current one.
    /// Throws a <see cref="FormatException"/> for a text that isn't a date.
    /// </summary>
    public static long getTimestamp(string dateTimeString)
    {
        var withYear = $"{dateTimeString} {Clock.LocalNow.Year}";
        return toTimeUnix(DateTime.TryParseExact(withYear, "MMM d yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day
            : DateTime.Parse(dateTimeString, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal));
    }

    /// <summary>Reads a date, which is local without a zone; 0 for a text that isn't one.</summary>
    public static long FromFacebookTime(string? facebookTime) =>
        DateTime.TryParse(facebookTime, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time) ? toTimeUnix(time) : 0;

    /// <summary>The time until then, in words; empty when it has passed.</summary>
    /// <param name="end">A Unix time in seconds.</param>
    public static string TimeLeft(long end) => end > CurrentUnix() ? SecondsAsFormattedString((int)(end - CurrentUnix()), 2) : "";

    /// <summary>A duration such as "2d 3h", in the player's language.</summary>
    /// <param name="timeInSeconds">Below 0 counts as 0.</param>
    /// <param name="partLimit">How many units at most; smaller ones are dropped, days never.</param>
    /// <param name="cnformat">The letters of the units and the style.</param>
    public static string SecondsAsFormattedString(int timeInSeconds, int partLimit = int.MaxValue, string cnformat = "dhms%") =>
        LocaleFormatter.formatRelativeTime(LargestParts(Math.Max(0, timeInSeconds), partLimit), cnformat);

    public static string MillisecondsAsFormattedString(int timeInMilliseconds)
    {
        var text = SecondsAsFormattedString(timeInMilliseconds / 1000);
        var rest = timeInMilliseconds % 1000;
        return rest >= 1 ? $"{text}{rest}ms" : text;
    }

    /// <summary>A duration such as "1d1h1m1s", or the same with the Chinese units.</summary>
    public static string SecondsAsFormattedStringNew(int timeInSeconds, int sysLanguage = (int)SystemLanguage.Chinese)
    {
        var units = sysLanguage == (int)SystemLanguage.Chinese ? "天时分秒" : "dhms";
        var text = "";
        var rest = timeInSeconds;
        Take(DAY, units[0]);
        Take(HOUR, units[1]);
        Take(MINUTE, units[2]);
        return rest > 0 ? $"{text}{rest}{units[3]}" : text;

        void Take(int length, char unit)
        {
            // An exact unit stays in the smaller one: 60 seconds are "60s".
            if (rest <= length)
                return;
            text += $"{rest / length}{unit}";
            rest %= length;
        }
    }

    /// <summary>A duration as on a clock, "01:02:03". An exact unit stays in the smaller one: a minute is "00:00:60".</summary>
    public static string SecondsAsFormattedNormal(int timeInSeconds)
    {
        var rest = Math.Max(0, timeInSeconds);
        var days = Take(DAY);
        var hours = Take(HOUR);
        var minutes = Take(MINUTE);
        var clock = $"{hours:00}:{minutes:00}:{rest:00}";
        return days > 0 ? $"{days}:{clock}" : clock;

        int Take(int length)
        {
            if (rest <= length)
                return 0;
            var count = rest / length;
            rest %= length;
            return count;
        }
    }

    /// <summary>Functions that let expressions of the design data ask for the time.</summary>
    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit()
    {
        ProtoExpression.RegisterFunction("getTimestamp", "'datetime'", static args =>
        {
            ProtoExpression.CheckArgCount("getTimestamp", args, "datetime");
            return getTimestamp((string)args[0]!);
        });
        ProtoExpression.RegisterFunction("timeZoneOffset", "", static args =>
        {
            ProtoExpression.CheckArgCount("timeZoneOffset", args);
            return timeZoneOffset();
        });
        RegisterTest("beyondTimestamp", beyondTimestamp);
        RegisterTest("beforeTimestamp", beforeTimestamp);
    }

    internal static int LargestParts(int seconds, int partLimit)
    {
        if (partLimit == int.MaxValue)
            return seconds;
        var kept = seconds - seconds % DAY;
        if (kept > 0)
            partLimit--;
        Keep(seconds % DAY, HOUR);
        Keep(seconds % HOUR, MINUTE);
        Keep(seconds % MINUTE, SECOND);
        return kept;

        void Keep(int rest, int unit)
        {
            if (rest < unit || partLimit < 1)
                return;
            kept += rest - rest % unit;
            partLimit--;
        }
    }

    private static void RegisterTest(string name, Func<long, bool> test) =>
        ProtoExpression.RegisterFunction(name, "'timestamp'", args =>
        {
            ProtoExpression.CheckArgCount(name, args, "timestamp");
            return test(Convert.ToInt64(args[0], CultureInfo.InvariantCulture));
        });

    private static long ToUnix(DateTime utc) => (utc - Epoch).Ticks / TimeSpan.TicksPerSecond;

    private static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Clock.TimeZone);

    private static DateTime ToUtc(DateTime t)
    {
        if (t.Kind == DateTimeKind.Utc)
            return t;
        var local = DateTime.SpecifyKind(t, DateTimeKind.Unspecified);
        // An hour that the clock skips in spring does not exist: it counts as the one after.
        return TimeZoneInfo.ConvertTimeToUtc(Clock.TimeZone.IsInvalidTime(local) ? local.AddHours(1) : local, Clock.TimeZone);
    }
}
