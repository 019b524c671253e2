using System.Globalization;

namespace Shopvane;

/// <summary>Limits what the shop offers by itself to once a day, on the farm or in the market.</summary>
public static class OfferOfDay
{
    /// <summary>Saves the last day with an offer.</summary>
    public const string Day = "FirstLoginData_Day";

    /// <summary>Whether there has been no offer today.</summary>
    public static bool IsDue => !DateTime.TryParse(Prefs.GetString(Day), CultureInfo.InvariantCulture, out var last) || last.Date < Clock.LocalNow.Date;

    public static void Note()
    {
        if (IsDue)
            Prefs.SetString(Day, Clock.LocalNow.Date.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Allows another offer today.</summary>
    public static void Forget() => Prefs.SetString(Day, "");
}
