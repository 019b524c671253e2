namespace Shopvane;

/// <summary>How far a deal of cards is.</summary>
public enum MagicCardDialogState
{
    /// <summary>All lie open, to be looked at.</summary>
    ShowState,

    /// <summary>They turn over.</summary>
    StartState,

    /// <summary>The player may turn them.</summary>
    PlayState,

    /// <summary>The one card that counts has been turned.</summary>
    EndState,
}
