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

    /// <summary>Letters for which the player is still choosing words in an input method. It replaces the last such text.</summary>
    UnfinishedText,
}
