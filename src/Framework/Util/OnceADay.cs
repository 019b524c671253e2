namespace Shopvane;

/// <summary>For what the game offers by itself, and what friends do: not twice on one of the player's days.</summary>
public static class OnceADay
{
    /// <param name="key">Where the preferences keep the last day.</param>
    /// <returns>False when it was taken today already.</returns>
    public static bool Take(string key)
    {
        var today = DateOnly.FromDateTime(Clock.LocalNow).DayNumber;
        if (Prefs.GetInt(key) == today)
            return false;
        Prefs.SetInt(key, today);
        return true;
    }
}
