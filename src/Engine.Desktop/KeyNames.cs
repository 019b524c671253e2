using SDL;

namespace Shopvane.Engine.Desktop;

/// <summary>Translates the keyboard's keys to those that the game knows.</summary>
internal static class KeyNames
{
    private static readonly Dictionary<SDL_Scancode, Key> Keys = new()
    {
        [SDL_Scancode.SDL_SCANCODE_ESCAPE] = Key.Escape,
        [SDL_Scancode.SDL_SCANCODE_RETURN] = Key.Enter,
        [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = Key.Enter,
        [SDL_Scancode.SDL_SCANCODE_TAB] = Key.Tab,
        [SDL_Scancode.SDL_SCANCODE_SPACE] = Key.Space,
        [SDL_Scancode.SDL_SCANCODE_BACKSPACE] = Key.Backspace,
        [SDL_Scancode.SDL_SCANCODE_DELETE] = Key.Delete,
        [SDL_Scancode.SDL_SCANCODE_LEFT] = Key.Left,
        [SDL_Scancode.SDL_SCANCODE_RIGHT] = Key.Right,
        [SDL_Scancode.SDL_SCANCODE_UP] = Key.Up,
        [SDL_Scancode.SDL_SCANCODE_DOWN] = Key.Down,
        [SDL_Scancode.SDL_SCANCODE_HOME] = Key.Home,
        [SDL_Scancode.SDL_SCANCODE_END] = Key.End,
        [SDL_Scancode.SDL_SCANCODE_PAGEUP] = Key.PageUp,
        [SDL_Scancode.SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
        [SDL_Scancode.SDL_SCANCODE_EQUALS] = Key.Plus,
        [SDL_Scancode.SDL_SCANCODE_KP_PLUS] = Key.Plus,
        [SDL_Scancode.SDL_SCANCODE_MINUS] = Key.Minus,
        [SDL_Scancode.SDL_SCANCODE_KP_MINUS] = Key.Minus,
        [SDL_Scancode.SDL_SCANCODE_LSHIFT] = Key.Shift,
        [SDL_Scancode.SDL_SCANCODE_RSHIFT] = Key.Shift,
        [SDL_Scancode.SDL_SCANCODE_LCTRL] = Key.Control,
        [SDL_Scancode.SDL_SCANCODE_RCTRL] = Key.Control,
        [SDL_Scancode.SDL_SCANCODE_LALT] = Key.Alt,
        [SDL_Scancode.SDL_SCANCODE_RALT] = Key.Alt,
    };

    static KeyNames()
    {
        if (OperatingSystem.IsMacOS())
            Keys[SDL_Scancode.SDL_SCANCODE_LGUI] = Keys[SDL_Scancode.SDL_SCANCODE_RGUI] = Key.Control;
        for (var i = 0; i < 26; i++)
            Keys[SDL_Scancode.SDL_SCANCODE_A + i] = Key.A + i;
        for (var i = 0; i < 12; i++)
            Keys[SDL_Scancode.SDL_SCANCODE_F1 + i] = Key.F1 + i;
        // On the keyboard 0 comes after 9.
        for (var i = 0; i < 10; i++)
            Keys[SDL_Scancode.SDL_SCANCODE_1 + i] = Key.Number0 + (i + 1) % 10;
    }

    /// <summary>Whether a key press is Control+Q. With Alt as well, German keyboards write "@" with this key.</summary>
    public static bool IsQuit(SDL_KeyboardEvent e) =>
        Of(e) == Key.Q && (e.mod & SDL_Keymod.SDL_KMOD_CTRL) != 0 && (e.mod & (SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_MODE)) == 0;

    /// <summary>Whether a key press is F11 or Alt+Enter, which change between window and full screen.</summary>
    public static bool IsFullScreen(SDL_KeyboardEvent e) =>
        e.scancode == SDL_Scancode.SDL_SCANCODE_F11 || Of(e) == Key.Enter && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    /// <summary>What is written on a key counts, as the game names its keys on the screen. Only keys without a Latin letter count by their place.</summary>
    public static Key Of(SDL_KeyboardEvent e) => e.key switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(e.key - SDL_Keycode.SDLK_A),
        SDL_Keycode.SDLK_PLUS => Key.Plus,
        SDL_Keycode.SDLK_MINUS => Key.Minus,
        _ => Keys.GetValueOrDefault(e.scancode),
    };
}
