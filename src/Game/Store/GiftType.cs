namespace Shopvane;

/// <summary>Packages that the game names.</summary>
public enum GiftType
{
    /// <summary>For new plans.</summary>
    Chaozhi = 2,

    /// <summary>Tools.</summary>
    Storage = 4,
}
