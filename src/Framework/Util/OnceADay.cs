using System.Globalization;

namespace Shopvane;

/// <summary>
/// For what the game offers by itself, and what friends do: not twice on one of the player's days. A day that has not come was noted by a
/// clock that ran ahead, and counts as today: who sets the clock back gets nothing new, and nobody waits longer than until tomorrow.
/// </summary>
public static class OnceADay
{
    private static int Today => DateOnly.FromDateTime(Clock.LocalNow).DayNumber;

    public static bool IsTaken(string key)
    {
        if (Prefs.GetInt(key) > Today)
            Prefs.SetInt(key, Today);
        return Prefs.GetInt(key) == Today;
    }

    /// <param name="key">Where the preferences keep the last day.</param>
    /// <returns>False when it was taken today already.</returns>
    public static bool Take(string key)
    {
        if (IsTaken(key))
            return false;
        Prefs.SetInt(key, Today);
        return true;
    }

    /// <summary>For what is counted through a day: whether its date, which the preferences keep as a text, is today.</summary>
    /// <param name="now">By another clock than the player's.</param>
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
