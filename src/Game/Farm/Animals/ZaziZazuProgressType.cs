namespace Shopvane;

/// <summary>What keeps a small animal busy for a moment.</summary>
public enum ZaziZazuProgressType
{
    FEED = 0,
    MOOD = 1,
    SALE = 2,
}
