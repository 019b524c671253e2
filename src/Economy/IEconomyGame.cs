namespace Economy;

/// <summary>What the economy client needs from a game. Purchases are part of the saved game, so that payments and goods are always saved together.</summary>
public interface IEconomyGame
{
    /// <summary>Gives the player what was bought, at once and all of it.</summary>
    /// <returns>False when that isn't possible now; it is asked again later.</returns>
    bool HandlePurchase(TransactionRecord purchase);

    /// <param name="saved">Called once it is on the disk.</param>
    void Save(Action saved);

    /// <summary>The player has paid. The goods come next, unless the service is slow.</summary>
    void OnPurchasePaid(string itemSku);

    void OnPurchaseCancel(string itemSku);

    /// <summary>The purchase has failed. Nothing was paid, or the money was returned.</summary>
    void OnPurchaseError(string itemSku, EconomyErrorCode errorCode);

    /// <summary>The player has paid, but the service doesn't answer. The goods come later, by themselves.</summary>
    void OnPurchaseWarning(string itemSku);

    /// <summary>The items for sale, their names or their prices have changed.</summary>
    void OnCatalogChanged();

    /// <summary>The data of <see cref="EconomyManager.Write"/> has changed and belongs in the next save.</summary>
    void OnChanged();

    /// <summary>The account is up to date with the service.</summary>
    /// <param name="isFull">Whether the catalogue is, too.</param>
    void OnSync(bool isFull) { }

    void OnSyncFailed(EconomyErrorCode errorCode) { }

    /// <summary>The service has confirmed a transaction.</summary>
    void OnTransactionFinished(TransactionRecord transaction) { }

    /// <summary>A transaction hasn't reached the service, and is sent again.</summary>
    void OnTransactionWarning(TransactionRecord transaction) { }

    /// <summary>The account doesn't hold enough for a transaction, or the service has refused it.</summary>
    void OnTransactionFailed(TransactionRecord transaction, EconomyErrorCode errorCode) { }

    /// <summary>The store begins to report lasting purchases again.</summary>
    void OnRestoreNonConsumablePurchasesInitiated() { }

    void OnRestoreNonConsumablePurchasesError(EconomyErrorCode errorCode) { }
}
