using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>Opens the window where the player left it, and as large.</summary>
internal static unsafe class WindowPlace
{
    private const string PlaceKey = "window-place", MaximisedKey = "window-maximised";

    private const float MostOfScreen = 0.9f;

    private static SDL_Rect last;
    private static bool isMaximised;

    public static void Restore(SDL_Window* window)
    {
        if (Read() is { } place)
        {
            last = place;
            SDL_Rect screen;
            SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&place), &screen);
            int title;
            SDL_GetWindowBordersSize(window, &title, null, null, null);
            // The screen that it was on may be gone, or smaller now, and not every desktop moves a window back into view.
            var (width, height) = (Math.Min(place.w, screen.w), Math.Min(place.h, screen.h - title));
            SDL_SetWindowSize(window, width, height);
            SDL_SetWindowPosition(
                window, Math.Clamp(place.x, screen.x, screen.x + screen.w - width), Math.Clamp(place.y, screen.y + title, screen.y + screen.h - height));
        }
        else
        {
            // It may stay maximised until the end.
            Note(window);
            Fit(window);
        }
        isMaximised = Prefs.GetInt(MaximisedKey) == 1;
        if (isMaximised)
            SDL_MaximizeWindow(window);
    }

    /// <summary>Looks where the window is. One that fills the screen or is minimised will go back to its last place.</summary>
    public static void Note(SDL_Window* window)
    {
        var state = SDL_GetWindowFlags(window);
        if ((state & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0)
            return;
        isMaximised = (state & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
        if (!isMaximised)
            last = PlaceOf(window);
    }

    /// <summary>Keeps what was noted for the next start.</summary>
    public static void Keep(SDL_Window* window)
    {
        var (place, end) = (last, PlaceOf(window));
        // While it fills a screen, players can move it to another one.
        if (SDL_GetDisplayForRect(&place) != SDL_GetDisplayForRect(&end))
            (place.x, place.y) = (end.x, end.y);
        Prefs.SetString(PlaceKey, string.Create(CultureInfo.InvariantCulture, $"{place.x} {place.y} {place.w} {place.h}"));
        Prefs.SetInt(MaximisedKey, isMaximised ? 1 : 0);
    }

    private static SDL_Rect PlaceOf(SDL_Window* window)
    {
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        return new SDL_Rect { x = x, y = y, w = width, h = height };
    }

    /// <summary>
    /// Where the desktop shows everything larger than usual, so that it can be read on a fine screen, the window has to be larger, too. On a small
    /// screen it takes all the room that there is, or its lower buttons might lie under the taskbar.
    /// </summary>
    private static void Fit(SDL_Window* window)
    {
        var display = SDL_GetDisplayForWindow(window);
        var scale = SDL_GetDisplayContentScale(display);
        SDL_Rect screen;
        SDL_GetDisplayUsableBounds(display, &screen);
        var (mostWidth, mostHeight) = (screen.w * MostOfScreen, screen.h * MostOfScreen);
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        if (width > mostWidth || height > mostHeight)
            SDL_MaximizeWindow(window);
        else if (scale > 1f)
        {
            SDL_SetWindowSize(window, (int)MathF.Min(width * scale, mostWidth), (int)MathF.Min(height * scale, mostHeight));
            SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        }
    }

    private static SDL_Rect? Read()
    {
        var numbers = new List<int>();
        foreach (var word in Prefs.GetString(PlaceKey).Split(' '))
            if (int.TryParse(word, CultureInfo.InvariantCulture, out var number))
                numbers.Add(number);
        return numbers is [var x, var y, > 0 and var width, > 0 and var height] ? new SDL_Rect { x = x, y = y, w = width, h = height } : null;
    }
}
