/*
 * Writes a number of seconds as a phrase of units, optionally framed as past or future. Flag
 * letters are combined into one value, the duration is split into units, and each amount picks its
 * plural form from a definition in the language's texts. The pieces are then joined and put into
 * the frame for the direction. Amounts and text lookups go through the formatNumber and Needed of
 * the same class.
 */
namespace QX.Vdk.VLocalization;

public static partial class LocaleFormatter
{
    /// <summary>From the largest to the smallest; a month has 30 days, a year 365.</summary>
    private static readonly (RelativeTime Unit, int Seconds, string Name)[] Units =
    [
        (RelativeTime.Years, 365 * 86400, "YRS"),
        (RelativeTime.Months, 30 * 86400, "MTH"),
        (RelativeTime.Weeks, 7 * 86400, "WKS"),
        (RelativeTime.Days, 86400, "DAY"),
        (RelativeTime.Hours, 3600, "HRS"),
        (RelativeTime.Minutes, 60, "MIN"),
        (RelativeTime.Seconds, 1, "SEC"),
    ];

    /// <param name="duration">The duration in seconds.</param>
    /// <param name="flags">Letters: d h m s and so on for the units, "%" short, "#" medium, "-" ago, "+" in, "." with a decimal, "$" rounded.</param>
    public static string formatRelativeTime(int duration, string flags)
    {
        var combined = RelativeTime.Blank;
        foreach (var letter in flags)
            combined |= FlagOf(letter);
        return formatRelativeTimeRaw(duration, combined);
    }

    public static string formatRelativeTimeRaw(int duration, RelativeTime flags)
    {
        // Flags without a unit, such as a mere "-", get each unit but weeks, and Default, which
        // limits the result to two units. Style and direction flags are kept.
        if ((flags & RelativeTime.AllUnits) == 0)
            flags |= (RelativeTime.AllUnits & ~RelativeTime.Weeks) | RelativeTime.Default;
        // Ago and In together match neither case, so they count as no direction.
        var direction = (flags & (RelativeTime.Ago | RelativeTime.In)) switch
        {
            RelativeTime.Ago => "AGO",
            RelativeTime.In => "IN",
            _ => "BLANK",
        };
        // Medium wins over Short. With neither, the direction also names the style, so days with
        // "-" use the key RELTIME_AGO_DAY.
        var style = flags.HasFlag(RelativeTime.Medium) ? "MEDIUM" : flags.HasFlag(RelativeTime.Short) ? "SHORT" : direction;
        var language = VLoc.Locale?.Language;
        var plurals = PluralizerFactory.NewPluralizer(VLoc.Locale);
        var texts = SplitIntoUnits(duration, flags).Select(part =>
        {
            // Hebrew for exactly 2 and Arabic for exactly 1 bypass the plural rule, so their
            // definitions must hold forms named "two" and "one".
            var number = part.Amount switch
            {
                2.0 when language == "he" => "two",
                1.0 when language == "ar" => "one",
                _ => plurals.DeterminePluralType(part.Amount),
            };
            var forms = parseReltimeDefinition(Needed($"RELTIME_{style}_{part.Unit}"));
            // A form that the definition lacks throws here. The query is lazy, so this runs only
            // when the pieces are joined below.
            return forms[number].Replace("{n}", formatNumber(part.Amount));
        });
        var joiner = language switch
        {
            "ja" or "ko" or "zh" => "",
            "he" => " ו-",
            _ => " ",
        };
        return Needed("RELTIME_" + direction).Replace("{time}", string.Join(joiner, texts));
    }

    /// <summary>Reads a definition such as "singular:{n} day|plural:{n} days".</summary>
    public static Dictionary<string, string> parseReltimeDefinition(string definition)
    {
        var forms = new Dictionary<string, string>();
        foreach (var part in definition.Split('|'))
        {
            // Each part needs a colon, or reading the second field throws. Text after a second
            // colon is dropped, and a repeated form name replaces the earlier one.
            var fields = part.Split(':');
            forms[fields[0]] = fields[1];
        }
        return forms;
    }

    /// <summary>
    /// Takes whole units from the largest down and adds what is left to the last one as a fraction.
    /// With no flags, 93000 gives 1 day, then 1 hour with 3000 seconds left; 1 + 3000/3600 rounds
    /// to 2, so the result is 1 day and 2 hours.
    /// </summary>
    private static List<(string Unit, double Amount)> SplitIntoUnits(int duration, RelativeTime flags)
    {
        var parts = new List<(string Unit, double Amount)>();
        var rest = duration;
        var last = 1;
        foreach (var (unit, seconds, name) in Units)
            if (flags.HasFlag(unit) && rest >= seconds)
            {
                Take(seconds, name);
                if (flags.HasFlag(RelativeTime.Default) && parts.Count == 2)
                    break;
            }
        if (parts.Count == 0)
        {
            // The duration is too short for any unit that was asked for.
            var fit = Array.Find(Units, unit => unit.Seconds <= rest);
            // The largest unit that fits is used even though it wasn't asked for: 45 seconds with
            // only minutes wanted gives 45 SEC. Zero and negative durations fit no unit, so Find
            // returns an empty tuple and they are written in seconds.
            Take(fit.Name is null ? 1 : fit.Seconds, fit.Name ?? "SEC");
        }
        // The list is never empty here, thanks to the fallback above. With "h.", 5400 becomes 1.5
        // hours; without Decimal the sum is rounded to a whole number.
        if (rest >= 1 && (flags & (RelativeTime.Decimal | RelativeTime.Default)) != 0)
            parts[^1] = (parts[^1].Unit, Math.Round(parts[^1].Amount + (double)rest / last, flags.HasFlag(RelativeTime.Decimal) ? 1 : 0));
        return parts;

        // Changes the rest and the divisor of the enclosing method, which the final rounding
        // needs.
        void Take(int seconds, string name)
        {
            parts.Add((name, rest / seconds));
            rest %= seconds;
            last = seconds;
        }
    }

    private static RelativeTime FlagOf(char letter) => letter switch
    {
        '-' => RelativeTime.Ago,
        '+' => RelativeTime.In,
        '.' => RelativeTime.Decimal,
        's' => RelativeTime.Seconds,
        'm' => RelativeTime.Minutes,
        'h' => RelativeTime.Hours,
        'd' => RelativeTime.Days,
        'w' => RelativeTime.Weeks,
        'M' => RelativeTime.Months,
        'y' => RelativeTime.Years,
        '$' => RelativeTime.Default,
        '#' => RelativeTime.Medium,
        '%' => RelativeTime.Short,
        _ => throw new ArgumentException($"'{letter}' is no flag of a duration"),
    };
}
