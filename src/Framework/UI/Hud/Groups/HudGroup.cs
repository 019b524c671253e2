namespace Shopvane;

/// <summary>What the signs of the HUD unfold.</summary>
public enum HudGroup
{
    /// <summary>Friends, letters, talk, families.</summary>
    People,

    /// <summary>Where something can be done, for whoever doesn't find it in the valley.</summary>
    Places,

    /// <summary>What makes the market better.</summary>
    Build,

    /// <summary>The pages of the book, which holds all that is worth doing.</summary>
    Book,

    /// <summary>What is free once a day or comes by itself. It stands on the book's page of that name.</summary>
    Today,

    /// <summary>Who helps the player, in a window of its own.</summary>
    Helpers,

    /// <summary>The game itself.</summary>
    Menu,
}
