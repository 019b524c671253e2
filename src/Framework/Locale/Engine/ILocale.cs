/*
 * Describes a locale whose code selects the plural rule and the possessive, and whose language
 * steers how durations are joined.
 */
using System.Globalization;

namespace QX.Vdk.VLocalization;

public interface ILocale
{
    string? Code { get; set; }

    string? Country { get; }

    CultureInfo? CultureInfo { get; }

    bool IsRtl { get; }

    string? Language { get; }
}
