namespace Shopvane;

/// <summary>Packages that the game opens by name.</summary>
public enum GiftType
{
    /// <summary>Coins and gems.</summary>
    Chaozhi = 2,

    /// <summary>Tools.</summary>
    Storage = 4,
}
