namespace Shopvane;

/// <summary>What a place at a stall holds.</summary>
public static class SeafarerOfferStatus
{
    /// <summary>Nothing.</summary>
    public const int STATUS_AVALIABLE = 0;

    /// <summary>Money for what was sold.</summary>
    public const int STATUS_SOLD = 1;

    /// <summary>It can be rented.</summary>
    public const int STATUS_DELETED = 2;

    public const int STATUS_SELLING = 3;
}
