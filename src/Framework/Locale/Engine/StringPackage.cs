/*
 * Holds the bundles by name in the order they were added; looking up an unknown name gives null.
 */
namespace QX.Vdk.VLocalization;

/// <summary>All texts of one language.</summary>
public sealed class StringPackage
{
    public ILocale? locale;

    public readonly OrderedDictionary<string, StringBundle> bundles = [];

    public StringBundle? GetBundle(string bundleName) => bundles.GetValueOrDefault(bundleName);
}
