using System.Globalization;

namespace Shopvane;

/// <summary>The texts of the language table, in the player's language.</summary>
public static class GameText
{
    /// <summary>The text of a key; empty when there is none.</summary>
    /// <param name="values">Replace {0}, {1} … in the text.</param>
    public static string Of(string key, params object?[] values)
    {
        var text = LanguageConfManager.GetLanguageStrByKeyT(key);
        return values.Length == 0 ? text : string.Format(CultureInfo.CurrentCulture, text, values);
    }
}
