namespace Shopvane;

/// <summary>What a letter pays for.</summary>
public enum EnumMailType
{
    /// <summary>A neighbour's car that stood in the player's car park.</summary>
    PARK = 0,

    /// <summary>The player's own car.</summary>
    CAR = 1,

    WORK = 2,
}
