using System.Globalization;

namespace Shopvane;

/// <summary>Reads numbers from the texts of settings and tuning. A missing or invalid number is logged and becomes 0.</summary>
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
