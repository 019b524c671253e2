/*
 * Sets SDL's own list of preferred locales and checks that PreferredLanguage takes the first
 * entry, with underscores for hyphens.
 */
using Shopvane.Engine.Desktop;
using static SDL.SDL3;

namespace Shopvane.Tests;

public class PreferredLanguageTests
{
    [Theory]
    [InlineData("zh-Hans_MY,en_MY", "zh_Hans_MY")]
    [InlineData("en_US", "en_US")]
    [InlineData("de", "de")]
    [InlineData("", null)]
    public void TheFirstLanguageOfAMacCounts(string system, string? expected)
    {
        SDL_SetHint(SDL_HINT_PREFERRED_LOCALES, system);
        try
        {
            Assert.Equal(expected, PreferredLanguage.Read());
        }
        finally
        {
            // The hint holds for the whole process, so it is reset even if the test fails.
            SDL_ResetHint(SDL_HINT_PREFERRED_LOCALES);
        }
    }
}
