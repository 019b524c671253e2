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

    /// <summary>The next of several keys, so that the player never reads the same text twice in a row.</summary>
    public static string InTurn(string[] keys)
    {
        var told = InventoryHelper.GetFlag(keys[0]);
        InventoryHelper.SetFlag(keys[0], told + 1);
        return keys[told % keys.Length];
    }
}
