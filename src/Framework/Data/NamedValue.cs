using System.Globalization;

namespace Shopvane;

/// <summary>Numbers in the texts of settings and tuning. What is missing or no number is 0 and a line in the log.</summary>
internal static class NamedValue
{
    public static int ToInt(string? name, string? text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var value))
            return value;
        Complain(name, text);
        return 0;
    }

    public static float ToFloat(string? name, string? text)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out var value))
            return value;
        Complain(name, text);
        return 0f;
    }

    private static void Complain(string? name, string? text) =>
        Log.Error(name == null ? "A setting that does not exist is read as a number" : $"Setting '{name}' is '{text}', which is not a number");
}
