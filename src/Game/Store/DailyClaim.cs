namespace Shopvane;

/// <summary>
/// Something that can be claimed once a day, by a clock that may be wrong. There are never more claims than days since the first one: a player who
/// got some early has to wait as much longer, and a clock that only ran ahead for a while costs nothing.
/// </summary>
/// <param name="key">The beginning of the names under which the preferences keep the claims.</param>
public readonly record struct DailyClaim(string key)
{
    private string First => key + "First";

    private string Count => key + "Count";

    /// <param name="last">The day of the last claim; null for none.</param>
    public bool IsOpen(DateTime? last, DateTime today) =>
        last is not { } day || today > day || today < day && Prefs.GetInt(Count) <= DayNumber(today) - Prefs.GetInt(First, DayNumber(today));

    public void Note(DateTime today)
    {
        if (Prefs.GetInt(Count) == 0)
            Prefs.SetInt(First, DayNumber(today));
        Prefs.SetInt(Count, Prefs.GetInt(Count) + 1);
    }

    /// <summary>Starts to count anew.</summary>
    public void Restart() => Prefs.SetInt(Count, 0);

    private static int DayNumber(DateTime date) => DateOnly.FromDateTime(date).DayNumber;
}
