namespace Economy;

/// <summary>What the economy client needs of a game. Its purchases are part of the saved game, so that what was paid and what was given are always of one moment.</summary>
public interface IEconomyGame
{
    /// <summary>Gives the player what was bought, at once and all of it.</summary>
    /// <returns>False when that isn't possible now; it is asked again later.</returns>
    bool HandlePurchase(TransactionRecord purchase);

    /// <summary>Writes the game.</summary>
    /// <param name="saved">Called once it is on the disk.</param>
    void Save(Action saved);

    /// <summary>The money is taken. What was bought comes next, unless the service lets wait.</summary>
    void OnPurchasePaid(string itemSku);

    void OnPurchaseCancel(string itemSku);

    /// <summary>Nothing was paid, or it was paid back.</summary>
    void OnPurchaseError(string itemSku, EconomyErrorCode errorCode);

    /// <summary>It was paid, but the service doesn't answer: the goods come later, by themselves.</summary>
    void OnPurchaseWarning(string itemSku);

    /// <summary>There is something for sale, or something else than before.</summary>
    void OnCatalogChanged();
}
