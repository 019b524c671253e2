namespace Shopvane;

/// <summary>For what the game offers by itself, and what friends do: not twice on one of the player's days.</summary>
public static class OnceADay
{
    public static bool IsTaken(string key) => Prefs.GetInt(key) == DateOnly.FromDateTime(Clock.LocalNow).DayNumber;

    /// <param name="key">Where the preferences keep the last day.</param>
    /// <returns>False when it was taken today already.</returns>
    public static bool Take(string key)
    {
        if (IsTaken(key))
            return false;
        Prefs.SetInt(key, DateOnly.FromDateTime(Clock.LocalNow).DayNumber);
        return true;
    }
}
