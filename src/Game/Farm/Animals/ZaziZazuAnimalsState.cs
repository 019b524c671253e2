namespace Shopvane;

/// <summary>What a small animal wants.</summary>
public enum ZaziZazuAnimalsState
{
    idle = 0,

    /// <summary>A meal.</summary>
    hunger = 1,

    /// <summary>A mate.</summary>
    mood = 2,

    /// <summary>To be let out of its egg.</summary>
    hit = 3,
}
