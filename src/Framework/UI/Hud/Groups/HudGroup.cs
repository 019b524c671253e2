namespace Shopvane;

/// <summary>The groups that the HUD's signs unfold.</summary>
public enum HudGroup
{
    /// <summary>Friends, letters, talk, families.</summary>
    People,

    /// <summary>Places where something can be done, for players who don't find them in the valley.</summary>
    Places,

    /// <summary>What improves the market.</summary>
    Build,

    /// <summary>The pages of the book, which holds all that is worth doing.</summary>
    Book,

    /// <summary>What is free once a day, or comes by itself. It has a page of that name in the book.</summary>
    Today,

    /// <summary>Those who help the player, in a window of their own.</summary>
    Helpers,

    /// <summary>What concerns the game itself: settings, help, leaving.</summary>
    Menu,
}
