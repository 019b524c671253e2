namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostAdjustments = 20, MostAtOnce = 20;

    private readonly List<VirtualTransaction> transactions = [];
    private bool isSending;

    /// <summary>With all that was committed here, whether the service knows it yet or not.</summary>
    public Account Account { get; private set; } = new();

    /// <summary>Changes the account, all of it or nothing. The service hears of it when it can.</summary>
    /// <returns>False when it doesn't hold enough.</returns>
    public bool Commit(string reason, params IReadOnlyCollection<Adjustment> adjustments)
    {
        var whole = adjustments.GroupBy(static one => (one.Code, one.IsCurrency)).Select(static group => group.First() with { Amount = group.Sum(static one => one.Amount) })
            .Where(static one => one.Amount != 0).ToList();
        ArgumentOutOfRangeException.ThrowIfGreaterThan(whole.Count, MostAdjustments);
        if (whole.Exists(one => one.Amount < 0 && Account[one.Code] + one.Amount < 0))
            return false;
        if (whole.Count == 0)
            return true;
        Account.Apply(whole);
        transactions.Add(VirtualTransaction.Begin(reason, whole));
        SendTransactions();
        return true;
    }

    private void SendTransactions()
    {
        if (isSending || transactions.Count == 0 || Catalog.Currencies.Count == 0)
            return;
        isSending = true;
        var sent = transactions.Take(MostAtOnce).ToList();
        service.Call(
            "VirtualGoods.createTransaction",
            new OrderedMap { ["transactions"] = sent.ConvertAll(one => one.ToRequest(signatures, Catalog.Currencies)) },
            answer =>
            {
                isSending = false;
                // Without a word about any of them the next look tries again.
                if (answer.Data is { } data && Confirm(data, sent))
                    SendTransactions();
            });
    }

    /// <returns>Whether anything was confirmed.</returns>
    private bool Confirm(OrderedMap data, List<VirtualTransaction> sent)
    {
        if (Account.Read(data, Catalog, signatures) is not { } account)
            return false;
        var before = transactions.Count;
        foreach (var entry in (data.GetValueOrDefault("virtual_transactions") as List<object?> ?? []).OfType<OrderedMap>())
        {
            if (sent.Find(one => Equals(one.Id, entry.GetValueOrDefault("transaction_identifier"))) is not { } transaction)
                continue;
            if (entry.GetValueOrDefault("ok") is true
                && Signatures.IsSame(signatures.OfTransaction(transaction.Id, transaction.Adjustments, Catalog.Currencies), entry.GetValueOrDefault("transaction_verification_signature") as string))
                transactions.Remove(transaction);
            else if (entry.GetValueOrDefault("permanent_failure") is true)
            {
                // What came after it may have lived on it: the service's word holds for all.
                transactions.Clear();
                break;
            }
        }
        Take(account);
        return transactions.Count < before;
    }

    private void Take(Account account)
    {
        foreach (var transaction in transactions)
            account.Apply(transaction.Adjustments);
        Account = account;
    }
}
