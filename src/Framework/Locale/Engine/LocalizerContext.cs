/*
 * Wraps a localizer and one package name so that callers can pass short keys. Prefix, suffix and
 * separator stay set between calls until they are changed or reset, so users of a shared instance
 * affect each other.
 */
namespace QX.Vdk.VLocalization;

/// <summary>Finds texts of one package by short keys: a prefix and a suffix are added to each.</summary>
public sealed class LocalizerContext(ILocalizer localizer, string context)
{
    public string? prefix { get; set; }

    public string? suffix { get; set; }

    public string separator { get; set; } = "_";

    /// <summary>
    /// With prefix "menu" and suffix "title", the key "shop" becomes "menu_shop_title". Tokens made
    /// by pluralize and token use their key unchanged.
    /// </summary>
    public string? get(string key, OrderedMap? replacements = null)
    {
        if (!string.IsNullOrEmpty(prefix))
            key = prefix + separator + key;
        if (!string.IsNullOrEmpty(suffix))
            key = key + separator + suffix;
        return localizer.Translate(context, key, replacements);
    }

    public LocalizerToken name(object value, string gender) => localizer.CreateName(value, gender);

    public LocalizerToken pluralize(string key, int count) => localizer.CreateToken(context, key, "", count);

    public LocalizerToken token(string key, string attributes, int count) => localizer.CreateToken(context, key, attributes, count);

    public void reset()
    {
        prefix = suffix = null;
        separator = "_";
    }
}
