/*
 * Checks how KeyNames reads SDL's keyboard events: which Key a press stands for, and which presses
 * quit or change to full screen. Each case builds an event by hand with just the fields it needs,
 * so no window or keyboard is used.
 */
using SDL;
using Shopvane.Engine.Desktop;

namespace Shopvane.Tests;

public class KeyNamesTests
{
    /// <summary>
    /// The sign wins where it names a key: place A with sign Q gives Q. A Cyrillic letter or an
    /// ampersand does not, so the place decides.
    /// </summary>
    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_A, SDL_Keycode.SDLK_Q, Key.Q)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_SEMICOLON, SDL_Keycode.SDLK_M, Key.M)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_SLASH, SDL_Keycode.SDLK_MINUS, Key.Minus)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_EQUALS, SDL_Keycode.SDLK_EQUALS, Key.Plus)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_Q, (SDL_Keycode)'й', Key.Q)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_1, SDL_Keycode.SDLK_AMPERSAND, Key.Number1)]
    public void WhatIsWrittenOnAKeyCountsAndOtherwiseItsPlace(SDL_Scancode place, SDL_Keycode sign, Key expected) =>
        Assert.Equal(expected, KeyNames.Of(new SDL_KeyboardEvent { scancode = place, key = sign }));

    /// <summary>
    /// Windows reports AltGr as left Ctrl with right Alt, and AltGr+Q writes @ on German keyboards.
    /// NumLock must not matter.
    /// </summary>
    [Theory]
    [InlineData(SDL_Keymod.SDL_KMOD_LCTRL, true)]
    [InlineData(SDL_Keymod.SDL_KMOD_RCTRL | SDL_Keymod.SDL_KMOD_NUM, true)]
    [InlineData(SDL_Keymod.SDL_KMOD_NONE, false)]
    [InlineData(SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT, false)]
    public void ControlQEndsTheGameButWritingAnAtSignDoesNot(SDL_Keymod held, bool quits) =>
        Assert.Equal(quits, KeyNames.IsQuit(new SDL_KeyboardEvent { key = SDL_Keycode.SDLK_Q, mod = held }));

    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_F11, SDL_Keymod.SDL_KMOD_NONE, true)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_RETURN, SDL_Keymod.SDL_KMOD_LALT, true)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_RETURN, SDL_Keymod.SDL_KMOD_NONE, false)]
    public void AltEnterChangesToFullScreenAsF11Does(SDL_Scancode place, SDL_Keymod held, bool changes) =>
        Assert.Equal(changes, KeyNames.IsFullScreen(new SDL_KeyboardEvent { scancode = place, mod = held }));
}
