namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostKept = 50, MostPolls = 12;
    private const double SecondsBetweenPolls = 5, Patience = 3;

    private readonly OrderedDictionary<string, TransactionRecord> purchases = [];
    private readonly HashSet<string> underWay = [];
    private readonly EconomyTimer poll = new(), screening = new(), handling = new();
    private (string Id, string Sku)? request;
    private Action? pay;
    private (string Id, string Sku, int Polls)? awaited;

    /// <summary>Whether the store is waiting for the player to pay.</summary>
    public bool IsPaying => request is not null;

    /// <summary>Whether the player is paying, or the service is handling a purchase. Nothing else can be bought until then.</summary>
    public bool IsBuying => IsPaying || purchases.Values.Any(one => one.Status == TransactionStatus.Pending && underWay.Contains(one.TransactionIdentifier));

    /// <param name="additionalProperties">Stay with the purchase until the game hands it over.</param>
    /// <returns>False when the item isn't for sale, or something else is being bought.</returns>
    public bool Purchase(string itemCode, OrderedMap? additionalProperties = null)
    {
        if (IsBuying || Catalog.ItemByCode(itemCode) is not { Sku: { } sku, Price: { } price, LocalizedPrice: { } localized } item)
            return false;
        var id = Rng.StrongId();
        request = (id, sku);
        statistics.RealMoneyPurchase("initiated");
        if (configuration.IsDeveloperMode)
        {
            store.Purchase(item, id, additionalProperties);
            return true;
        }
        pay = () =>
        {
            pay = null;
            screening.Stop();
            statistics.RealMoneyPurchase("callPaymentProcessor");
            store.Purchase(item, id, additionalProperties);
        };
        screening.Start(Patience);
        statistics.Screen();
        var question = new OrderedMap
        {
            ["processor_sku"] = sku, ["variant_code"] = item.VariantCode,
            ["unit_price_currency_code"] = price.CurrencyCode, ["unit_price_amount"] = price.Value,
            ["localized_unit_price_currency_code"] = localized.CurrencyCode, ["localized_unit_price_amount"] = localized.Value,
        };
        Call("InAppPurchase.screen", new OrderedMap { ["purchase"] = question }, answer =>
        {
            if (request?.Id != id || pay is null)
                return;
            statistics.Screen(answer.ErrorCode == 0 ? EconomyErrorCode.None : EconomyErrorCode.ServerCommunicationError);
            // Only a clear refusal counts. A service that doesn't answer keeps nobody from buying.
            if (answer.IsGood && answer.Data.GetBool("reject"))
            {
                statistics.RealMoneyPurchase("screenRejected");
                (request, pay) = (null, null);
                game.OnPurchaseError(sku, EconomyErrorCode.PurchaseRejected);
                return;
            }
            pay();
        });
        return true;
    }

    /// <summary>Brings back lasting purchases that were made on another computer.</summary>
    public void RestoreNonConsumablePurchases() => store.RestorePurchases();

    /// <summary>
    /// Call this when something was paid for elsewhere and the service handles it by itself. Looks for the result there during the next minute.
    /// </summary>
    public void HandleNonGrantedPurchase(string transactionId, string itemSku)
    {
        awaited = (transactionId, itemSku, 0);
        poll.Start(SecondsBetweenPolls);
    }

    /// <summary>
    /// Hands over what was bought elsewhere, such as on another computer. Does nothing once so many purchases were made here that
    /// the oldest are forgotten: nobody could tell then which ones are new, and nothing may be given twice.
    /// </summary>
    public void SyncRealMoneyPurchases() => FetchRealMoneyPurchaseHistory((_, history) =>
    {
        if (purchases.Count >= MostKept)
            return;
        foreach (var found in history)
            if (purchases.TryAdd(found.TransactionIdentifier, found))
                GiveFound(found);
    });

    void IStoreFrontListener.OnPurchaseSuccess(Receipt receipt)
    {
        statistics.RealMoneyPurchase("success");
        if (request is { } own && (receipt.RequestId is null || receipt.RequestId == own.Id))
        {
            request = null;
            handling.Start(Patience);
            game.OnPurchasePaid(receipt.ItemSku);
        }
        if (purchases.TryGetValue(receipt.TransactionId, out var purchase))
            statistics.RealMoneyPurchase(purchase.Status switch
            {
                TransactionStatus.Pending => "retrySend",
                TransactionStatus.Processed => "retryHandle",
                _ => "retryClose",
            });
        else
        {
            var variant = receipt.VariantCode is { } code ? Catalog.ItemBySkuAndVariantCode(receipt.ItemSku, code) : null;
            var item = variant ?? Catalog.ItemBySku(receipt.ItemSku);
            purchases[receipt.TransactionId] = purchase = new TransactionRecord
            {
                TransactionIdentifier = receipt.TransactionId, Reason = "Purchase", Purchase = RealMoneyPurchase.Of(receipt, item),
            };
            game.OnChanged();
            statistics.RealMoneyPurchase("send");
            if (shop.GameConfig.DuplicateCreateIap())
            {
                // With this setting, the service only gets the purchase later, from Update.
                Warn(purchase.Purchase!);
                return;
            }
        }
        Advance(purchase);
    }

    void IStoreFrontListener.OnPurchaseCancelled(string requestId)
    {
        if (request is not { } stopped || stopped.Id != requestId)
            return;
        request = null;
        statistics.RealMoneyPurchase("cancelled");
        game.OnPurchaseCancel(stopped.Sku);
    }

    void IStoreFrontListener.OnPurchaseError(string requestId, EconomyErrorCode errorCode, string errorMessage)
    {
        if (request is not { } stopped || stopped.Id != requestId)
            return;
        request = null;
        purchases[requestId] = new TransactionRecord
        {
            TransactionIdentifier = requestId, Reason = "Purchase",
            Purchase = RealMoneyPurchase.Failed(requestId, stopped.Sku, $"{errorCode}:{errorMessage}"), Status = TransactionStatus.Failed,
        };
        statistics.RealMoneyPurchase("failure", $"{errorCode}");
        game.OnPurchaseError(stopped.Sku, errorCode);
    }

    void IStoreFrontListener.OnRestoreInitiated()
    {
        statistics.Restore("initiated");
        game.OnRestoreNonConsumablePurchasesInitiated();
    }

    void IStoreFrontListener.OnRestoreCompleted() => statistics.Restore("completed");

    void IStoreFrontListener.OnRestoreError(EconomyErrorCode errorCode)
    {
        statistics.Restore("failure", $"{errorCode}");
        game.OnRestoreNonConsumablePurchasesError(errorCode);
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
            case TransactionStatus.Failed when ((RealMoneyPurchase)purchase.Purchase!).HasError:
                Settle(purchase, "InAppPurchase.recordFailure");
                break;
            case TransactionStatus.Failed:
                // The service itself refused the purchase, so it needn't be told.
                store.ClosePurchase(purchase.TransactionIdentifier);
                Reconcile(purchase);
                break;
            case TransactionStatus.Reconciled:
                store.ClosePurchase(purchase.TransactionIdentifier);
                break;
        }
    }

    private void HandToService(TransactionRecord purchase) => Call("InAppPurchase.handle", purchase, answer =>
    {
        var id = purchase.TransactionIdentifier;
        if (answer.IsRejected)
        {
            // All in one frame, so that a saved game holds either the money or the purchase.
            purchase.Status = TransactionStatus.Failed;
            store.RefundPurchase(id);
            statistics.RealMoneyPurchase("receiptRejected");
            game.OnPurchaseError(purchase.Purchase!.ItemSku!, EconomyErrorCode.ServerRejectedRequest);
            game.Save(() => Advance(purchase));
        }
        else if (!answer.IsGood)
            Warn(purchase.Purchase!);
        else if (ReadTransaction(answer.Data.GetDictionary("transaction")) is { } transaction && transaction.TransactionIdentifier == id)
        {
            purchase.AdjustmentRecords = transaction.AdjustmentRecords;
            purchase.EconomyDigest = transaction.EconomyDigest;
            purchase.Status = TransactionStatus.Processed;
            statistics.RealMoneyPurchase("handle");
            if (answer.Data.GetDictionary("player") is not null)
                TakePlayer(answer.Data!);
            Give(purchase);
        }
        else
        {
            statistics.Exception("signatureError", "transaction");
            Warn(purchase.Purchase!);
        }
    });

    /// <summary>Warns a player who has just paid that the goods will come late.</summary>
    private void WarnOfSilence()
    {
        handling.Stop();
        if (purchases.Values.LastOrDefault(static one => one.Status == TransactionStatus.Pending) is { } open)
            game.OnPurchaseWarning(open.Purchase!.ItemSku!);
    }

    private void Warn(Purchase purchase)
    {
        statistics.RealMoneyPurchase("warning");
        game.OnPurchaseWarning(purchase.ItemSku!);
    }

    private void Give(TransactionRecord purchase)
    {
        if (!game.HandlePurchase(purchase))
            return;
        purchase.Status = TransactionStatus.Finished;
        statistics.RealMoneyPurchase("finished");
        game.Save(() => Advance(purchase));
    }

    /// <summary>Hands over a purchase that the service has already dealt with.</summary>
    private void GiveFound(TransactionRecord purchase)
    {
        purchase.Status = TransactionStatus.Processed;
        Give(purchase);
    }

    private void Settle(TransactionRecord purchase, string method)
    {
        store.ClosePurchase(purchase.TransactionIdentifier);
        Call(method, purchase, answer =>
        {
            if (answer.IsGood)
                Reconcile(purchase);
        });
    }

    private void Reconcile(TransactionRecord purchase)
    {
        purchase.Status = TransactionStatus.Reconciled;
        while (purchases.Count > MostKept && purchases.GetAt(0).Value.Status == TransactionStatus.Reconciled)
            purchases.RemoveAt(0);
        game.OnChanged();
    }

    private void LookForAwaited()
    {
        if (awaited is not { } wanted)
            return;
        FetchRealMoneyPurchaseHistory((_, history) =>
        {
            if (awaited?.Id != wanted.Id)
                return;
            if (history.FirstOrDefault(one => one.TransactionIdentifier == wanted.Id) is { } found)
            {
                if (purchases.TryAdd(wanted.Id, found))
                    GiveFound(found);
            }
            else if (wanted.Polls + 1 < MostPolls)
            {
                awaited = wanted with { Polls = wanted.Polls + 1 };
                return;
            }
            else
                game.OnPurchaseWarning(wanted.Sku);
            awaited = null;
            poll.Stop();
        });
    }

    /// <summary>Asks the service about a purchase. The answer only counts if nothing else has happened to the purchase meanwhile.</summary>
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
