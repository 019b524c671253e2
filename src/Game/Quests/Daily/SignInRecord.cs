using System.Globalization;

namespace Shopvane;

/// <summary>Which daily gifts the player has taken. It is saved with the gifts, so that neither can be there without the other.</summary>
public static class SignInRecord
{
    /// <summary>The flags that keep how many days were signed, and when the last was.</summary>
    public const string Days = "signNum", Time = "signTime";

    // Flags are whole numbers, so the time is kept as minutes since this date.
    private static readonly DateTime Beginning = new(2000, 1, 1);

    public static int SignedDays
    {
        get => IsMovedOver ? InventoryHelper.GetFlag(Days) : Prefs.GetInt(Days);
        private set => InventoryHelper.SetFlag(Days, value);
    }

    /// <summary>When the last gift was taken; null before the first.</summary>
    public static DateTime? LastTime =>
        IsMovedOver ? Beginning.AddMinutes(InventoryHelper.GetFlag(Time)) : TryRead(Prefs.GetString(Time), out var old) ? old : null;

    /// <summary>Whether the flags are in use. Both values were once kept in the preferences, and move with the next gift.</summary>
    private static bool IsMovedOver => InventoryHelper.GetFlag(Time) > 0;

    /// <summary>
    /// Whole days since the last gift; null before the first. A gift of tomorrow counts for today: the player took it further east.
    /// </summary>
    public static int? DaysSince(DateTime now) => (now - LastTime)?.Days switch { -1 => 0, var days => days };

    /// <summary>How many gifts of the present calendar are taken, and which day of it is today, from 0.</summary>
    /// <param name="length">The number of days in the calendar.</param>
    public static (int Taken, int Today) Week(DateTime now, int length)
    {
        var taken = SignedDays;
        return DaysSince(now) is (0 or 1) and var passed && taken > 0 && taken + passed <= length ? (taken, taken - 1 + passed) : (0, 0);
    }

    /// <param name="day">The day of the calendar, counted from 1.</param>
    public static void Sign(int day, DateTime time)
    {
        SignedDays = day;
        InventoryHelper.SetFlag(Time, (int)(time - Beginning).TotalMinutes);
    }

    public static bool TryRead(string text, out DateTime time) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out time);
}
