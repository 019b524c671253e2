/*
 * Derives language, country and culture from the code whenever it is set, so they can't drift
 * apart from it.
 */
using System.Globalization;

namespace QX.Vdk.VLocalization;

/// <summary>A language and country, from a code such as "pt_BR".</summary>
public sealed class StringLocale : ILocale
{
    private string? _value;

    public StringLocale() { }

    public StringLocale(string code) => Code = code;

    public string? Code
    {
        get => _value;
        set
        {
            _value = value;
            // Positions are fixed: "pt_BR" gives "pt" and "BR", while "pt" alone has no country.
            // Parts that the code is too short for become null, as does the culture for a null
            // code.
            Language = value?.Length > 1 ? value[..2] : null;
            Country = value?.Length > 4 ? value[3..5] : null;
            CultureInfo = value is null ? null : FindCulture(value.Replace('_', '-'));
        }
    }

    public string? Country { get; private set; }

    public CultureInfo? CultureInfo { get; private set; }

    public bool IsRtl => Language is "he" or "ar";

    public string? Language { get; private set; }

    /// <summary>
    /// A name that .NET rejects gives the invariant culture instead of an exception, so a code that
    /// is set has a culture.
    /// </summary>
    private static CultureInfo FindCulture(string name)
    {
        try
        {
            return CultureInfo.GetCultureInfo(name);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }
}
