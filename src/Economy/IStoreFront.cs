namespace Economy;

/// <summary>The store that takes the money. It reports to an <see cref="IStoreFrontListener"/>.</summary>
public interface IStoreFront
{
    /// <summary>Begins by reporting every purchase that was paid but isn't closed.</summary>
    void Startup(IStoreFrontListener listener);

    /// <param name="additionalProperties">What the game wants to know when it hands over the goods. Comes back with the receipt, even after a restart.</param>
    void Purchase(Item item, string requestId, OrderedMap? additionalProperties);

    /// <summary>Reports all lasting purchases again, for a player with a new computer.</summary>
    void RestorePurchases();

    /// <summary>Asks the store for its own names and prices. They arrive through <see cref="IStoreFrontListener.OnItemInfo"/>, if at all.</summary>
    void UpdateItemPrices(IReadOnlyCollection<string> itemSkus);

    /// <summary>Tells the store that the player has got the goods.</summary>
    void ClosePurchase(string transactionId);

    /// <summary>Returns the money, because the player won't get the goods.</summary>
    void RefundPurchase(string transactionId);
}
