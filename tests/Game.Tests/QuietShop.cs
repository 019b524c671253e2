/*
 * Stands on both sides of the shop code under test, as the till and as the game. It keeps the
 * purchases handed over and the outcome of each synchronisation, in order, for a test to read; the
 * other calls do nothing.
 */
using Economy;

namespace Shopvane.Tests;

/// <summary>A till and a game that accept everything, for tests of the code between them and the service.</summary>
public class QuietShop : IStoreFront, IEconomyGame
{
    /// <summary>How each synchronisation with the service ended.</summary>
    public List<string> Syncs { get; } = [];

    public List<TransactionRecord> Given { get; } = [];

    /// <summary>
    /// The listener isn't kept, so this till never reports anything back.
    /// </summary>
    public void Startup(IStoreFrontListener listener) { }

    public void Purchase(Item item, string requestId, OrderedMap? additionalProperties) { }

    public void RestorePurchases() { }

    public void UpdateItemPrices(IReadOnlyCollection<string> itemSkus) { }

    public void ClosePurchase(string transactionId) { }

    public void RefundPurchase(string transactionId) { }

    /// <summary>
    /// Returning true tells the caller that the goods were accepted.
    /// </summary>
    public bool HandlePurchase(TransactionRecord purchase)
    {
        Given.Add(purchase);
        return true;
    }

    /// <summary>
    /// Calls back before it returns, so whatever waits for the save runs within the same call.
    /// </summary>
    public void Save(Action saved) => saved();

    public void OnPurchasePaid(string itemSku) { }

    public void OnPurchaseCancel(string itemSku) { }

    public void OnPurchaseError(string itemSku, EconomyErrorCode errorCode) { }

    public void OnPurchaseWarning(string itemSku) { }

    public void OnCatalogChanged() { }

    public void OnChanged() { }

    public void OnSync(bool isFull) => Syncs.Add(isFull ? "full" : "account");

    public void OnSyncFailed(EconomyErrorCode errorCode) => Syncs.Add($"{errorCode}");
}
