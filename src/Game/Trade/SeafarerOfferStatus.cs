namespace Shopvane;

/// <summary>What a place at a stall holds.</summary>
public static class SeafarerOfferStatus
{
    /// <summary>Nothing: goods can be put on sale.</summary>
    public const int STATUS_AVALIABLE = 0;

    /// <summary>The money for goods that were sold.</summary>
    public const int STATUS_SOLD = 1;

    /// <summary>Nothing: the place is locked and can be rented.</summary>
    public const int STATUS_DELETED = 2;

    public const int STATUS_SELLING = 3;
}
