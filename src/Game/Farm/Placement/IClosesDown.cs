namespace Shopvane;

/// <summary>A part of a thing on the farm that may hold something of the player's, such as a ripe harvest.</summary>
public interface IClosesDown
{
    /// <summary>Called before the thing is sold: gives the player what is ready, even into a full storage.</summary>
    void CloseDown();
}
