namespace Economy;

public sealed partial class EconomyManager
{
    private bool isSending;

    private void SendWhenEnough()
    {
        var waiting = transactions.Count(static one => one.Status == TransactionStatus.Pending);
        if (!shop.GameConfig.BatchVirtualTransactions() || waiting >= shop.GameConfig.VirtualTransactionsQueueSendTrigger())
            SendTransactions();
    }

    private void SendTransactions()
    {
        // An account that was made here is unknown to the service until the start succeeds.
        if (isSending || isSyncing || DidOfflineAccountCreation || Currencies.Count == 0 || shop.GameConfig.SuppressVirtualTransactions())
            return;
        var most = shop.GameConfig.BatchVirtualTransactions() ? Math.Max(1, shop.GameConfig.VirtualTransactionsMaxBatchSize()) : 1;
        var sent = transactions.Where(static one => one.Status == TransactionStatus.Pending).Take(most).ToList();
        if (sent.Count == 0)
            return;
        isSending = true;
        var requests = sent.ConvertAll(one => one.ToRequest(signatures, shop));
        var question = requests is [var only] ? new OrderedMap { ["transaction"] = only } : new OrderedMap { ["transactions"] = requests };
        Call("VirtualGoods.createTransaction", question, answer =>
        {
            isSending = false;
            // If several were sent, each has an answer of its own.
            if (answer.IsRejected && answer.Data.GetList("virtual_transactions") is null)
                Reject(sent[0], answer.Data);
            else if (answer.Data is not { } data || answer.ErrorCode != 0 && sent.Count == 1)
                Warn(sent[0]);
            else if (Confirm(data, sent))
                SendTransactions();
        });
    }

    /// <returns>Whether all went well so far, and more can follow.</returns>
    private bool Confirm(OrderedMap data, List<TransactionRecord> sent)
    {
        if (DictionaryUtils.ReadOr(null, () => Parser.ParsePlayerData(data, shop.CurrencyCodes, signatures)) is null)
        {
            statistics.Exception("signatureError", "playerData");
            Warn(sent[0]);
            return false;
        }
        var single = data.GetDictionary("virtual_transaction");
        var confirmed = new List<TransactionRecord>();
        TransactionRecord? doubtful = null;
        foreach (var entry in single is not null ? [single] : data.GetList("virtual_transactions")?.OfType<OrderedMap>() ?? [])
        {
            var transaction = sent.Find(one => one.TransactionIdentifier == entry.GetString("transaction_identifier"));
            if (single is null && !entry.GetBool("ok") && entry.GetBool("permanent_failure"))
            {
                Finish(confirmed);
                Reject(transaction ?? sent[0], data);
                return false;
            }
            if (transaction is null || single is null && !entry.GetBool("ok") || ReadTransaction(entry) is not { } known)
            {
                doubtful = transaction ?? sent[0];
                break;
            }
            if (known.Checkpoint >= 0)
                LastSyncedCheckpoint = known.Checkpoint;
            transactions.Remove(transaction);
            confirmed.Add(transaction);
        }
        TakePlayer(data);
        Finish(confirmed);
        if (doubtful is not null || confirmed.Count == 0)
            Warn(doubtful ?? sent[0]);
        return doubtful is null && confirmed.Count > 0;
    }

    private void Finish(List<TransactionRecord> confirmed)
    {
        foreach (var one in confirmed)
        {
            one.Status = TransactionStatus.Finished;
            statistics.VirtualTransaction("success");
            game.OnTransactionFinished(one);
        }
    }

    /// <summary>Tells the game that a transaction didn't get through. It is sent again.</summary>
    private void Warn(TransactionRecord transaction)
    {
        statistics.VirtualTransaction("warning");
        game.OnTransactionWarning(transaction);
    }

    /// <summary>Later transactions may depend on the one that was refused. So all are dropped, and the service's account counts.</summary>
    private void Reject(TransactionRecord refused, OrderedMap? data)
    {
        statistics.VirtualTransaction("rejected");
        transactions.Clear();
        game.OnTransactionFailed(refused, EconomyErrorCode.ServerRejectedRequest);
        if (data is null || !TakePlayer(data))
            FetchPlayerDetails();
    }
}
