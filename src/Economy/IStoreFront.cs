namespace Economy;

/// <summary>Whoever takes the money. It tells what happened through <see cref="IStoreFrontListener"/>.</summary>
public interface IStoreFront
{
    /// <summary>Tells again of every purchase that was paid and isn't closed.</summary>
    void Startup(IStoreFrontListener listener);

    /// <param name="additionalProperties">
    /// What the game wants to know when it hands over the goods. Comes back with the receipt, also after another start.
    /// </param>
    void Purchase(Item item, string requestId, OrderedMap? additionalProperties);

    /// <summary>Tells again what was bought once and for all, for a player with a new computer.</summary>
    void RestorePurchases();

    /// <summary>Asks for its own names and prices; they come through <see cref="IStoreFrontListener.OnItemInfo"/>, or don't.</summary>
    void UpdateItemPrices(IReadOnlyCollection<string> itemSkus);

    /// <summary>The player has got what he paid for.</summary>
    void ClosePurchase(string transactionId);

    /// <summary>The player won't get it: the money goes back.</summary>
    void RefundPurchase(string transactionId);
}
