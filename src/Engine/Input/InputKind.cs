namespace Shopvane.Engine;

public enum InputKind
{
    PointerMove,
    PointerDown,
    PointerUp,
    Wheel,

    /// <summary>Two fingers on a trackpad moved apart or together.</summary>
    Pinch,

    /// <summary>A finger came down on a touch screen, or moved there. The window also makes a mouse of the first one.</summary>
    Finger,
    FingerUp,
    KeyDown,
    KeyUp,

    /// <summary>Letters from the keyboard or an input method.</summary>
    Text,

    /// <summary>Letters for which the player is still choosing words in an input method. It replaces the last such text.</summary>
    UnfinishedText,

    /// <summary>The unfinished text counts as typed.</summary>
    KeepUnfinishedText,
}
