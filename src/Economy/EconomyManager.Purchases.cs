namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostKept = 50;

    private readonly OrderedDictionary<string, RealMoneyPurchase> purchases = [];
    private readonly HashSet<string> underWay = [];
    private (string Id, string Sku)? request;

    /// <summary>The player is paying, or the service is asked about it; one thing at a time.</summary>
    public bool IsBuying => request is not null || underWay.Count > 0;

    /// <returns>False for what isn't for sale, or when something else is being bought.</returns>
    public bool Purchase(string itemCode)
    {
        if (IsBuying || Catalog.ItemByCode(itemCode) is not { Price: not null } item)
            return false;
        var id = Rng.StrongId();
        request = (id, item.Sku);
        service.Call("InAppPurchase.screen", new OrderedMap { ["purchase"] = new OrderedMap { ["processor_sku"] = item.Sku } }, answer =>
        {
            if (request?.Id != id)
                return;
            // Only a clear no is one: a silent service keeps nobody from buying.
            if (answer.Data?.GetValueOrDefault("reject") is true)
                OnPurchaseError(id, EconomyErrorCode.PurchaseRejected);
            else
                store.Purchase(item, id);
        });
        return true;
    }

    void IStoreFrontListener.OnPurchaseSuccess(Receipt receipt)
    {
        if (request is not null)
            game.OnPurchasePaid(receipt.ItemSku);
        request = null;
        if (!purchases.TryGetValue(receipt.TransactionId, out var purchase))
            purchases[receipt.TransactionId] = purchase = new RealMoneyPurchase(receipt);
        Advance(purchase);
    }

    void IStoreFrontListener.OnPurchaseCancelled(string requestId)
    {
        if (request is not { } stopped || stopped.Id != requestId)
            return;
        request = null;
        game.OnPurchaseCancel(stopped.Sku);
    }

    public void OnPurchaseError(string requestId, EconomyErrorCode errorCode)
    {
        if (request is not { } stopped || stopped.Id != requestId)
            return;
        request = null;
        game.OnPurchaseError(stopped.Sku, errorCode);
    }

    private void Advance(RealMoneyPurchase purchase)
    {
        switch (purchase.Status)
        {
            case TransactionStatus.Pending:
                HandToService(purchase);
                break;
            case TransactionStatus.Processed:
                Give(purchase);
                break;
            case TransactionStatus.Finished:
                Settle(purchase, "InAppPurchase.finish");
                break;
            case TransactionStatus.Failed:
                Settle(purchase, "InAppPurchase.recordFailure");
                break;
            case TransactionStatus.Reconciled:
                store.ClosePurchase(purchase.Receipt.TransactionId);
                break;
        }
    }

    private void HandToService(RealMoneyPurchase purchase) => Call("InAppPurchase.handle", purchase, TransactionStatus.Pending, answer =>
    {
        var (id, sku) = (purchase.Receipt.TransactionId, purchase.Receipt.ItemSku);
        if (answer.IsRejected)
        {
            // In one go, so that a saved game holds the money or the purchase.
            purchase.Status = TransactionStatus.Failed;
            store.RefundPurchase(id);
            game.OnPurchaseError(sku, EconomyErrorCode.ServerRejectedRequest);
            game.Save(() => Advance(purchase));
            return;
        }
        if (answer.Data?.GetValueOrDefault("transaction") is OrderedMap transaction && Equals(transaction.GetValueOrDefault("transaction_identifier"), id))
        {
            var adjustments = Adjustment.ReadAll(transaction, Catalog.Currencies);
            if (Signatures.IsSame(signatures.OfTransaction(id, adjustments, Catalog.Currencies), transaction.GetValueOrDefault("transaction_verification_signature") as string))
            {
                purchase.Adjustments = adjustments;
                purchase.Status = TransactionStatus.Processed;
                Give(purchase);
                return;
            }
            Log.Warning($"The answer to the {purchase.Receipt} isn't the service's own");
        }
        game.OnPurchaseWarning(sku);
    });

    private void Give(RealMoneyPurchase purchase)
    {
        if (!game.HandlePurchase(purchase))
            return;
        purchase.Status = TransactionStatus.Finished;
        game.Save(() => Advance(purchase));
    }

    private void Settle(RealMoneyPurchase purchase, string method)
    {
        store.ClosePurchase(purchase.Receipt.TransactionId);
        Call(method, purchase, purchase.Status, answer =>
        {
            if (answer.ErrorCode != 0)
                return;
            purchase.Status = TransactionStatus.Reconciled;
            while (purchases.Count > MostKept && purchases.GetAt(0).Value.Status == TransactionStatus.Reconciled)
                purchases.RemoveAt(0);
        });
    }

    /// <summary>An answer counts only if nothing else has happened to the purchase meanwhile.</summary>
    private void Call(string method, RealMoneyPurchase purchase, TransactionStatus status, Action<EconomyAnswer> answered)
    {
        var receipt = purchase.Receipt;
        if (!underWay.Add(receipt.TransactionId))
            return;
        service.Call(
            method,
            new OrderedMap
            {
                ["purchase"] = new OrderedMap
                {
                    ["processor_sku"] = receipt.ItemSku, ["transaction_identifier"] = receipt.TransactionId, ["quantity"] = 1L,
                    ["receipt_data"] = receipt.SignedData, ["receipt_signature"] = receipt.Signature,
                },
            },
            answer =>
            {
                underWay.Remove(receipt.TransactionId);
                if (purchase.Status == status && purchases.ContainsKey(receipt.TransactionId))
                    answered(answer);
            });
    }
}
