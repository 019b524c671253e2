namespace Shopvane;

/// <summary>
/// Something for each day, by a clock that may be wrong. There are never more of them than days since the first one: who got some early
/// waits as long as they were early, and a clock that only ran ahead for a while costs nothing.
/// </summary>
/// <param name="key">Where the preferences keep how many there were.</param>
public readonly record struct DailyClaim(string key)
{
    private string First => key + "First";

    private string Count => key + "Count";

    /// <param name="last">The day of the last one; null for none.</param>
    public bool IsOpen(DateTime? last, DateTime today) =>
        last is not { } day || today > day || today < day && Prefs.GetInt(Count) <= DayNumber(today) - Prefs.GetInt(First, DayNumber(today));

    public void Note(DateTime today)
    {
        if (Prefs.GetInt(Count) == 0)
            Prefs.SetInt(First, DayNumber(today));
        Prefs.SetInt(Count, Prefs.GetInt(Count) + 1);
    }

    /// <summary>Counts from here on.</summary>
    public void Restart() => Prefs.SetInt(Count, 0);

    private static int DayNumber(DateTime date) => DateOnly.FromDateTime(date).DayNumber;
}
