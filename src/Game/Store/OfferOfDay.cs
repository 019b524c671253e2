using System.Globalization;

namespace Shopvane;

/// <summary>What the shop offers by itself: once on each day, on the farm or in the market.</summary>
public static class OfferOfDay
{
    /// <summary>Keeps the last day on which one came.</summary>
    public const string Day = "FirstLoginData_Day";

    /// <summary>None has come today.</summary>
    public static bool IsDue => !DateTime.TryParse(Prefs.GetString(Day), CultureInfo.InvariantCulture, out var last) || last.Date < Clock.LocalNow.Date;

    public static void Note()
    {
        if (IsDue)
            Prefs.SetString(Day, Clock.LocalNow.Date.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Today may have another.</summary>
    public static void Forget() => Prefs.SetString(Day, "");
}
