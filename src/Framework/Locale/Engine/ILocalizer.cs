/*
 * The contract behind VLoc, which forwards its static calls to one instance, and behind
 * LocalizerContext, which may extend a key before asking for its text.
 */
namespace QX.Vdk.VLocalization;

/// <summary>The texts of one language.</summary>
public interface ILocalizer
{
    string Language { get; }

    ILocale? Locale { get; }

    string LocaleCode { get; }

    bool LocaleIsRtl { get; }

    LocalizerContext Context(string bundleName);

    LocalizerToken CreateName(object value, string gender);

    LocalizerToken CreateSilent(string gender);

    /// <summary>
    /// VLoc passes int.MinValue as the count when there is none, so zero is a real count.
    /// </summary>
    LocalizerToken CreateToken(string context, string key, string attributes, int count);

    bool Exists(string bundleName, string key);

    string GetOriginalString(string packageName, string stringKey);

    object? GetStringAttributes(string bundleName, string stringKey);

    bool IsObject(string bundleName, string stringKey);

    string? Translate(string bundleName, string key, OrderedMap? replacements);

    string Truncate(string str, int limit, int modRange);
}
