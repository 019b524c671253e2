using System.Globalization;

namespace Shopvane;

/// <summary>
/// Limits something to once a day, such as what the game offers by itself or what friends do. A stored day in the future comes from a clock that
/// was ahead or from a place further east, and counts as today: going back brings nothing new, and nobody waits longer than until tomorrow.
/// </summary>
public static class OnceADay
{
    public static bool IsTaken(string key)
    {
        if (Prefs.GetInt(key) > Clock.Today)
            Prefs.SetInt(key, Clock.Today);
        return Prefs.GetInt(key) == Clock.Today;
    }

    /// <param name="key">The preference that holds the last day.</param>
    /// <param name="everyDays">How many days after the last time it comes again. A player who isn't there that day gets it on the next visit.</param>
    /// <returns>False when it is too early.</returns>
    public static bool Take(string key, int everyDays = 1)
    {
        if (IsTaken(key) || Clock.Today < Prefs.GetInt(key) + everyDays)
            return false;
        Prefs.SetInt(key, Clock.Today);
        return true;
    }

    /// <summary>For something that is counted through a day: whether a new one has begun.</summary>
    /// <param name="day">The last day that was counted. Becomes today.</param>
    public static bool IsNewDay(ref int day)
    {
        var last = day;
        day = Clock.Today;
        return day > last;
    }

    /// <summary>For something that is counted through a day: whether its date, which the preferences hold as text, is today.</summary>
    /// <param name="now">The time by another clock than the player's.</param>
    public static bool IsFromToday(string key, DateTime? now = null)
    {
        if (!DateTime.TryParse(Prefs.GetString(key), CultureInfo.InvariantCulture, out var last))
            return false;
        var today = (now ?? Clock.LocalNow).Date;
        if (last.Date > today)
            Prefs.SetString(key, today.ToString(CultureInfo.InvariantCulture));
        return last.Date >= today;
    }
}
