using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>The first of the languages that the player has chosen in the system's settings.</summary>
public static unsafe class PreferredLanguage
{
    /// <summary>As in "en_US" or "zh_Hans_MY"; null if the system doesn't tell.</summary>
    public static string? Read()
    {
        using var languages = SDL_GetPreferredLocales();
        if (languages is not { Count: > 0 })
            return null;
        var (language, country) = (Marshal.PtrToStringUTF8((nint)languages[0].language), Marshal.PtrToStringUTF8((nint)languages[0].country));
        return (country is null ? language : $"{language}_{country}")?.Replace('-', '_');
    }
}
