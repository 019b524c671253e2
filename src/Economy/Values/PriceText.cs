using System.Globalization;

namespace Economy;

/// <summary>Writes a price as is usual for its currency.</summary>
public static class PriceText
{
    private static readonly Dictionary<string, string> Cultures = new(StringComparer.OrdinalIgnoreCase)
    {
        ["USD"] = "en-US", ["CAD"] = "en-CA", ["MXN"] = "es-MX", ["AUD"] = "en-AU", ["NZD"] = "en-NZ", ["JPY"] = "ja-JP", ["EUR"] = "fr-FR", ["CHF"] = "fr-CH",
        ["GBP"] = "en-GB", ["DKK"] = "da-DK", ["SEK"] = "sv-SE", ["CNY"] = "zh-CN", ["SGD"] = "zh-SG", ["HKD"] = "zh-HK", ["TWD"] = "zh-TW", ["NOK"] = "nb-NO",
        ["RUB"] = "ru-RU", ["TRY"] = "tr-TR", ["INR"] = "hi-IN", ["ILS"] = "he-IL", ["ZAR"] = "en-ZA", ["SAR"] = "ar-SA", ["AED"] = "ar-AE", ["IDR"] = "id-ID",
    };

    /// <param name="home">The player's own culture, for prices in its own currency.</param>
    public static string Of(Price price, CultureInfo home) => price.DisplayPrice ?? Of(price.Value, price.CurrencyCode ?? "", showDecimal: true, home);

    public static string Of(decimal amount, string currencyCode, bool showDecimal, CultureInfo home)
    {
        if (!home.IsNeutralCulture
            && home.Name.Length > 0
            && new RegionInfo(home.Name).ISOCurrencySymbol.Equals(currencyCode, StringComparison.OrdinalIgnoreCase))
            return Format(home, amount, showDecimal);
        return Cultures.TryGetValue(currencyCode, out var name) ? Format(CultureInfo.GetCultureInfo(name), amount, showDecimal)
            : $"{currencyCode} {amount.ToString(showDecimal ? "F2" : "F0", home)}";
    }

    private static string Format(CultureInfo culture, decimal amount, bool showDecimal)
    {
        var format = (NumberFormatInfo)culture.NumberFormat.Clone();
        if (culture.Name == "ru-RU")
            format.CurrencySymbol = " " + format.CurrencySymbol;
        if (culture.Name != "hi-IN")
            return amount.ToString(showDecimal ? "C" : "C0", format).Replace('\\', '¥');
        format.CurrencySymbol = "";
        format.CurrencyDecimalDigits = 0;
        format.CurrencyGroupSizes = amount.ToString(CultureInfo.InvariantCulture).Length < 6 ? [3] : [3, 2];
        return "Rs. " + amount.ToString("C", format).Trim();
    }
}
