using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>
/// Lets the game end as usual when its X server closes first, as often when a player logs out. The server's library would otherwise end the program
/// at once, and what was done since the last save would be lost.
/// </summary>
internal static unsafe class LostScreen
{
    private const string Library = "libX11.so.6";

    public static void Outlive(SDL_Window* window)
    {
        var server = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (server == 0)
            return;
        try
        {
            XSetIOErrorExitHandler(server, &GoOn, 0);
            XSetIOErrorHandler(&End);
        }
        catch (EntryPointNotFoundException)
        {
            // Libraries from before 2021 always end the program.
        }
    }

    [UnmanagedCallersOnly]
    private static int End(nint server)
    {
        App.Quit();
        return 0;
    }

    /// <summary>Is called in place of the system's function that ends the program.</summary>
    [UnmanagedCallersOnly]
    private static void GoOn(nint server, nint data)
    {
    }

    [DllImport(Library)]
    private static extern void XSetIOErrorExitHandler(nint server, delegate* unmanaged<nint, nint, void> handler, nint data);

    [DllImport(Library)]
    private static extern nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);
}
