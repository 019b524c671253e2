namespace Shopvane;

/// <summary>What a small animal wants.</summary>
public enum ZaziZazuAnimalsState
{
    idle = 0,

    /// <summary>Wants a meal.</summary>
    hunger = 1,

    /// <summary>Wants a mate.</summary>
    mood = 2,

    /// <summary>Wants to be let out of its egg.</summary>
    hit = 3,
}
