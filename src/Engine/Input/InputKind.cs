namespace Shopvane.Engine;

public enum InputKind
{
    PointerMove,
    PointerDown,
    PointerUp,
    Wheel,
    KeyDown,
    KeyUp,

    /// <summary>Letters from the keyboard or an input method.</summary>
    Text,
}
