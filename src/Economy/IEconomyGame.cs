namespace Economy;

/// <summary>
/// What the economy client needs of a game. Its purchases are part of the saved game, so that what was paid and what was given are
/// always of one moment.
/// </summary>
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

    /// <summary>What <see cref="EconomyManager.Write"/> tells is new, and belongs into the next save.</summary>
    void OnChanged();

    /// <summary>The service has told how things stand.</summary>
    /// <param name="isFull">With the catalogue.</param>
    void OnSync(bool isFull) { }

    void OnSyncFailed(EconomyErrorCode errorCode) { }

    /// <summary>The service has confirmed it.</summary>
    void OnTransactionFinished(TransactionRecord transaction) { }

    /// <summary>It has not reached the service, and is sent again.</summary>
    void OnTransactionWarning(TransactionRecord transaction) { }

    /// <summary>The account doesn't hold enough for it, or the service has refused it.</summary>
    void OnTransactionFailed(TransactionRecord transaction, EconomyErrorCode errorCode) { }

    /// <summary>The store begins to tell again what was bought once and for all.</summary>
    void OnRestoreNonConsumablePurchasesInitiated() { }

    void OnRestoreNonConsumablePurchasesError(EconomyErrorCode errorCode) { }
}
