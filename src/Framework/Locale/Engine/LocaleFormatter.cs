/*
 * Fills patterns that are looked up through VLoc, so each result depends on the language that is
 * active at the call. Numbers are grouped and given the language's separators, and money wraps
 * such a number in a currency pattern. Dates and times replace each token in braces in two steps:
 * the token becomes a letter code, and getFormattedDateTime turns that code into text. Needed
 * throws for a pattern that is missing, while getFormat returns null so that callers can fall
 * back.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace QX.Vdk.VLocalization;

/// <summary>Writes numbers, money, dates and times as the player's language does. The patterns are texts of one package.</summary>
public static partial class LocaleFormatter
{
    public const string PACKAGE_NAME = "VLocDateTimeFormats";
    public const string NUMBER = "number";
    public const string SHORT_NUMBER = "shortNumber";
    public const string CURRENCY = "currency";
    /// <summary>
    /// The value is the key that is looked up in the package, so its spelling must match the one in
    /// the texts.
    /// </summary>
    public const string DURIATION = "duriation";
    public const string DATE = "date";
    public const string LONG_DATE = "longDate";
    public const string TIME = "time";
    public const string AM = "am";
    public const string PM = "pm";
    /// <summary>
    /// Not a key of the package: it tells formatCurrency to use the active language's own pattern.
    /// </summary>
    public const string CURRENT_LOCALE = "current_locale";

    private const string StandardDuration = "{h}:{mm}:{ss}";

    /// <summary>
    /// These English names are also the keys under which the translated month names are found.
    /// </summary>
    private static readonly string[] MonthNames =
        ["January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "November", "December"];

    /// <summary>
    /// Keys are matched exactly, some by language and some by full code: "fr" is found, but "fr_FR"
    /// makes formatCurrency throw.
    /// </summary>
    private static readonly Dictionary<string, string> CurrencyFormats = new()
    {
        ["en_US"] = "${n}", ["pt_BR"] = "R$ {n}", ["zh_TW"] = "NTD {n}", ["id"] = "Rp {n}", ["tr"] = "{n} TL", ["ms"] = "RM {n}",
        ["no_NO"] = "{n} kr", ["nb_NO"] = "{n} kr", ["ko"] = "₩{n}", ["th"] = "฿ {n}", ["ar_EG"] = "{n} ج.م.", ["he_IL"] = "{n} ₪",
        ["fr"] = "{n} €", ["de"] = "{n} €", ["es"] = "{n} €", ["it"] = "€ {n}", ["ja"] = "¥{n}", ["zh_CN"] = "{n}元",
    };

    /// <summary>The language's pattern for a kind of value, or null.</summary>
    public static string? getFormat(string type) => VLoc.Exists(PACKAGE_NAME, type) ? VLoc.T(PACKAGE_NAME, type) : null;

    /// <param name="type"><see cref="NUMBER"/> or <see cref="SHORT_NUMBER"/>, which writes 12,345 as "12K".</param>
    /// <param name="currency">Whether to write two decimals if there are any.</param>
    public static string formatNumber(double raw, string type = NUMBER, bool currency = false)
    {
        // The text holds the thousands separator and then the decimal one: with ",|." the value
        // 1234.5 becomes "1,234.5".
        var separators = Needed(NUMBER).Split('|');
        var pattern = "{n}";
        if (type == SHORT_NUMBER)
        {
            // Each tier is a threshold, a divisor and a pattern. The first threshold that isn't
            // above the value wins, so tiers must run from the largest down. With
            // "1000|1000|{n}K", 12345 is cut to 12 and becomes "12K". A value below each threshold
            // is written in full.
            foreach (var tier in Needed(SHORT_NUMBER).Split(','))
            {
                var fields = tier.Split('|');
                if (double.Parse(fields[0], CultureInfo.InvariantCulture) > raw)
                    continue;
                raw = Math.Truncate(raw / double.Parse(fields[1], CultureInfo.InvariantCulture));
                pattern = fields[2];
                break;
            }
        }
        // As many decimals as the value has, never an exponent.
        var digits = Math.Abs(raw).ToString("0.#################", CultureInfo.InvariantCulture).Split('.');
        // The sign is added after grouping, because counted as a digit it would turn -123 into
        // "-,123".
        var text = raw < 0.0 ? "-" + Group(digits[0], separators[0]) : Group(digits[0], separators[0]);
        // Padding only adds zeros: as currency 3.5 becomes "3.50", while a whole 3 gets no
        // decimals.
        if (digits.Length > 1)
            text += separators[1] + (currency ? digits[1].PadRight(2, '0') : digits[1]);
        return pattern.Replace("{n}", text);
    }

    public static string formatCurrency(double raw, string currencyLocale = CURRENT_LOCALE, string type = NUMBER)
    {
        var pattern = currencyLocale == CURRENT_LOCALE
            ? Needed(CURRENCY)
            : CurrencyFormats.GetValueOrDefault(currencyLocale)
                ?? throw new ArgumentException($"Locale: {currencyLocale}, is unsupported in LocaleFormatter.currencyFormats");
        return pattern.Replace("{n}", formatNumber(raw, type, currency: true));
    }

    /// <summary>A duration such as "1:02:05". Hours are left out when there are none, unless they are asked for.</summary>
    public static string formatDuration(int raw, bool reqHours = false, bool hasSeconds = true)
    {
        // For example, 3725 splits into 1, 2 and 5.
        var (hours, minutes, seconds) = (raw / 3600, raw / 60 % 60, raw % 60);
        var pattern = getFormat(DURIATION) ?? StandardDuration;
        // SecondsPart removes the token and the text after it, but not the separator before it.
        // The standard pattern would keep a trailing colon that way, so it gets its own
        // replacement.
        if (hasSeconds)
            pattern = pattern.Replace("{ss}", seconds.ToString("00", CultureInfo.InvariantCulture));
        else
            pattern = pattern == StandardDuration ? "{h}:{mm}" : SecondsPart().Replace(pattern, "");
        // The hours go together with the text around them, and the minutes then lead without a
        // zero: 125 becomes "2:05".
        if (hours == 0 && !reqHours)
            return HoursPart().Replace(pattern, "").Replace("{mm}", minutes.ToString(CultureInfo.InvariantCulture));
        return pattern
            .Replace("{mm}", minutes.ToString("00", CultureInfo.InvariantCulture))
            .Replace("{h}", hours.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// A type without a pattern falls back to the ordinary date; if that is missing too, this
    /// throws.
    /// </summary>
    public static string formatDate(DateTime date, string type = DATE) =>
        Token().Replace(getFormat(type) ?? Needed(DATE), token => getFormattedDateTime(DateCode(token.Value), date));

    public static string formatTime(DateTime date, bool hasSeconds = true)
    {
        var pattern = Needed(TIME);
        if (!hasSeconds)
        {
            // Removing ":{ss}" first keeps the text after it, so "{h}:{mm}:{ss} {a}" becomes
            // "{h}:{mm} {a}". Only patterns with another separator also lose what follows the
            // seconds.
            var shorter = pattern.Replace(":{ss}", "");
            pattern = shorter == pattern ? SecondsPart().Replace(pattern, "") : shorter;
        }
        return Token().Replace(pattern, token =>
        {
            var text = getFormattedDateTime(TimeCode(token.Value), date);
            // The day half comes back as a key, not as text, and is translated here; a language
            // without it shows nothing.
            return text is AM or PM ? getFormat(text) ?? "" : text;
        });
    }

    /// <summary>
    /// An unknown or null code gives an empty text. The twelve-hour codes turn 0 and 12 into 12,
    /// and 13 into 1: (13 + 11) % 12 + 1. The first day of a month may carry an ending from the
    /// texts.
    /// </summary>
    public static string getFormattedDateTime(string? code, DateTime date) => code switch
    {
        "a" or "aa" => date.Hour >= 12 ? PM : AM,
        "j" => date.Day == 1 ? "1" + getFormat("first") : $"{date.Day}",
        "d" => $"{date.Day:00}",
        "n" => $"{date.Month}",
        "m" => $"{date.Month:00}",
        "M" => VLoc.T(PACKAGE_NAME, MonthNames[date.Month - 1]) ?? "",
        "Y" => $"{date.Year}",
        "g" => $"{(date.Hour + 11) % 12 + 1}",
        "h" => $"{(date.Hour + 11) % 12 + 1:00}",
        "i" => $"{date.Minute:00}",
        "s" => $"{date.Second:00}",
        "G" => $"{date.Hour}",
        "H" => $"{date.Hour:00}",
        _ => "",
    };

    private static string Needed(string type) => getFormat(type) ?? throw new InvalidOperationException($"The texts lack {PACKAGE_NAME}:{type}");

    private static string Group(string digits, string separator)
    {
        // Working from the right keeps the remaining positions valid: 1234567 becomes "1234,567",
        // then "1,234,567". Stopping above zero keeps a separator off the front.
        for (var i = digits.Length - 3; i > 0; i -= 3)
            digits = digits.Insert(i, separator);
        return digits;
    }

    /// <summary>
    /// "{mm}" is the month here but the minute in TimeCode, so dates and times need separate
    /// tables. A token outside its table throws.
    /// </summary>
    private static string DateCode(string token) => token switch
    {
        "{d}" => "j",
        "{dd}" => "d",
        "{m}" => "n",
        "{M}" => "M",
        "{mm}" => "m",
        "{yyyy}" => "Y",
        _ => throw new FormatException($"{token} stands in no date"),
    };

    private static string TimeCode(string token) => token switch
    {
        "{h}" => "g",
        "{hh}" => "h",
        "{mm}" => "i",
        "{ss}" => "s",
        "{H}" => "G",
        "{HH}" => "H",
        "{a}" => "a",
        "{aa}" => "aa",
        _ => throw new FormatException($"{token} stands in no time of day"),
    };

    [GeneratedRegex("{[^}]+}")]
    private static partial Regex Token();

    [GeneratedRegex("{ss}[^{]*")]
    private static partial Regex SecondsPart();

    /// <summary>
    /// Takes the literal text on both sides of the hours, up to the neighbouring tokens.
    /// </summary>
    [GeneratedRegex("[^{]*{h}[^{]*")]
    private static partial Regex HoursPart();
}
