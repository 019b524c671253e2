namespace Shopvane;

/// <summary>The small games of the fair.</summary>
public enum GameType
{
    /// <summary>The publisher's other games.</summary>
    More = 0,

    Cow = 1,
    Cards = 2,
    Raffle = 3,
    Wheel = 4,
}
