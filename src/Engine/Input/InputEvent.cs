using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Something that the player did, as the window reports it.</summary>
/// <param name="Kind">What happened.</param>
/// <param name="Position">Where the pointer is, in pixels from the lower left corner.</param>
/// <param name="Button">0 for the left button, 1 middle, 2 right; on a touch screen, the number of the finger.</param>
/// <param name="Delta">Turns of the wheel; positive is up, away from the player. For a pinch, how many times as far apart the fingers are now.</param>
/// <param name="Across">Turns of the wheel to the right.</param>
/// <param name="Text">What was typed.</param>
/// <param name="Age">Seconds that it has waited for a frame.</param>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Position = default, int Button = 0, float Delta = 0f, float Across = 0f, Key Key = Key.None, string Text = "", double Age = 0.0);
