using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>Brings the window of a running game to the front when it is started again. The second start leaves a file, and the first removes it.</summary>
public static unsafe class SecondStart
{
    private const double LookSeconds = 0.2;

    /// <summary>A game that was just closed has no window any more, but may still be saving, where a disk or a network is slow.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private static double nextLook;
    private static Task<bool>? look;

    private static string Call => Path.Combine(Paths.Data, "to-front");

    /// <summary>Claims the game's folder if the running game ends meanwhile: players may close the game and start it again at once.</summary>
    /// <param name="isShown">False when the running game doesn't answer, for example because it has no window yet.</param>
    public static IDisposable? ShowRunningGame(out bool isShown)
    {
        AtomicFile.WriteShared(Call, []);
        IDisposable? claim = null;
        var waited = Stopwatch.StartNew();
        while (File.Exists(Call) && waited.Elapsed < Patience && (claim = Paths.Claim(Paths.Data)) is null)
            Thread.Sleep(20);
        isShown = !File.Exists(Call);
        AtomicFile.Delete(Call);
        return claim;
    }

    internal static void Answer(SDL_Window* window)
    {
        if (Clock.RealTime < nextLook || look is { IsCompleted: false })
            return;
        nextLook = Clock.RealTime + LookSeconds;
        if (look is not { IsCompletedSuccessfully: true, Result: true })
        {
            // In the background: the player's folder may be on a network that doesn't answer for seconds, and frames must not wait for it.
            look = Task.Run(static () => File.Exists(Call));
            return;
        }
        look = null;
        try
        {
            File.Delete(Call);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A virus scanner may still be reading the new file, or the player's folder may lie on a network drive that is away for a moment. That must
            // not end the game, which looks again soon.
            return;
        }
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(window);
        // Windows otherwise only lets the program in front do this.
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");
        SDL_RaiseWindow(window);
    }
}
