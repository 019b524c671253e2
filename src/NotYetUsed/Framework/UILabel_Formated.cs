using System.Globalization;

namespace Shopvane;

/// <summary>Puts values into a text, which may be in the game's language: "3|5" becomes "3 of 5".</summary>
public class UILabel_Formated : Component
{
    /// <summary>Whether the format is a key of the language table.</summary>
    public bool FromLanguage;

    public string TextFormat = "{0}";

    private string usingText = "";

    /// <summary>The values, separated by "|". If they don't fit the format, they are shown as they are.</summary>
    [Runtime]
    public string text
    {
        get => usingText.Length > 0 ? usingText : Get<Label>()?.Text ?? "";
        set
        {
            if (Get<Label>() is not { } label)
                return;
            if (value.Length == 0)
            {
                label.Text = "";
                return;
            }
            usingText = value;
            try
            {
                var format = FromLanguage ? LanguageConfManager.GetLanguageStrByKeyT(TextFormat) : TextFormat;
                label.Text = string.Format(CultureInfo.CurrentCulture, format, value.Split('|'));
            }
            catch (FormatException)
            {
                label.Text = value;
            }
        }
    }
}
