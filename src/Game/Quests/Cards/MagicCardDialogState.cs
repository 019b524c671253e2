namespace Shopvane;

/// <summary>The steps of a card game.</summary>
public enum MagicCardDialogState
{
    /// <summary>All cards lie open, to be looked at.</summary>
    ShowState,

    /// <summary>The cards turn over and are shuffled.</summary>
    StartState,

    /// <summary>The player may turn cards.</summary>
    PlayState,

    /// <summary>The one card that counts has been turned.</summary>
    EndState,
}
