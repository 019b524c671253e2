namespace Shopvane;

/// <summary>What takes a moment with a small animal.</summary>
public enum ZaziZazuProgressType
{
    FEED = 0,
    MOOD = 1,
    SALE = 2,
}
