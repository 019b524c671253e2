namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostKept = 50;

    private readonly OrderedDictionary<string, TransactionRecord> purchases = [];
    private readonly HashSet<string> underWay = [];
    private (string Id, string Sku)? request;

    /// <summary>The player is paying, or the service is asked about it; one thing at a time.</summary>
    public bool IsBuying => request is not null || underWay.Count > 0;

    /// <returns>False for what isn't for sale, or when something else is being bought.</returns>
    public bool Purchase(string itemCode)
    {
        if (IsBuying || Catalog.ItemByCode(itemCode) is not { Sku: { } sku, Price: { } price, LocalizedPrice: { } localized } item)
            return false;
        var id = Rng.StrongId();
        request = (id, sku);
        Count("screen", "initiated");
        var question = new OrderedMap
        {
            ["processor_sku"] = sku, ["variant_code"] = item.VariantCode,
            ["unit_price_currency_code"] = price.CurrencyCode, ["unit_price_amount"] = price.Value,
            ["localized_unit_price_currency_code"] = localized.CurrencyCode, ["localized_unit_price_amount"] = localized.Value,
        };
        Call("InAppPurchase.screen", new OrderedMap { ["purchase"] = question }, answer =>
        {
            if (request?.Id != id)
                return;
            // Only a clear no is one: a silent service keeps nobody from buying.
            if (answer.IsGood && answer.Data.GetBool("reject"))
                OnPurchaseError(id, EconomyErrorCode.PurchaseRejected);
            else
                store.Purchase(item, id);
        });
        return true;
    }

    void IStoreFrontListener.OnPurchaseSuccess(Receipt receipt)
    {
        var paid = request?.Id;
        if (request is not null)
            game.OnPurchasePaid(receipt.ItemSku);
        request = null;
        if (!purchases.TryGetValue(receipt.TransactionId, out var purchase))
            purchases[receipt.TransactionId] = purchase = new TransactionRecord
            {
                TransactionIdentifier = receipt.TransactionId, Reason = "Purchase", Purchase = RealMoneyPurchase.Of(receipt, Catalog.ItemBySku(receipt.ItemSku), paid),
            };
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

    private void Advance(TransactionRecord purchase)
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
                store.ClosePurchase(purchase.TransactionIdentifier);
                break;
        }
    }

    private void HandToService(TransactionRecord purchase) => Call("InAppPurchase.handle", purchase, answer =>
    {
        var (id, sku) = (purchase.TransactionIdentifier, purchase.Purchase!.ItemSku!);
        if (answer.IsRejected)
        {
            // In one go, so that a saved game holds the money or the purchase.
            purchase.Status = TransactionStatus.Failed;
            store.RefundPurchase(id);
            game.OnPurchaseError(sku, EconomyErrorCode.ServerRejectedRequest);
            game.Save(() => Advance(purchase));
        }
        else if (answer.IsGood && Parser.ParseTransaction(answer.Data.GetDictionary("transaction"), shop.CurrencyCodes, signatures) is { } transaction && transaction.TransactionIdentifier == id)
        {
            purchase.AdjustmentRecords = transaction.AdjustmentRecords;
            purchase.EconomyDigest = transaction.EconomyDigest;
            purchase.Status = TransactionStatus.Processed;
            Give(purchase);
        }
        else
            game.OnPurchaseWarning(sku);
    });

    private void Give(TransactionRecord purchase)
    {
        if (!game.HandlePurchase(purchase))
            return;
        purchase.Status = TransactionStatus.Finished;
        Count("realMoneyPurchase", "finished");
        game.Save(() => Advance(purchase));
    }

    private void Settle(TransactionRecord purchase, string method)
    {
        store.ClosePurchase(purchase.TransactionIdentifier);
        Call(method, purchase, answer =>
        {
            if (!answer.IsGood)
                return;
            purchase.Status = TransactionStatus.Reconciled;
            while (purchases.Count > MostKept && purchases.GetAt(0).Value.Status == TransactionStatus.Reconciled)
                purchases.RemoveAt(0);
        });
    }

    /// <summary>An answer counts only if nothing else has happened to the purchase meanwhile.</summary>
    private void Call(string method, TransactionRecord purchase, Action<EconomyAnswer> answered)
    {
        var (id, status) = (purchase.TransactionIdentifier, purchase.Status);
        if (!underWay.Add(id))
            return;
        Call(method, new OrderedMap { ["purchase"] = ((RealMoneyPurchase)purchase.Purchase!).ToRequest() }, answer =>
        {
            underWay.Remove(id);
            if (purchase.Status == status && purchases.ContainsKey(id))
                answered(answer);
        });
    }
}
