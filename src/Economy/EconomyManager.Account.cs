namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostAdjustments = 20;

    private readonly List<TransactionRecord> transactions = [];
    private List<PlayerMessage> messages = [];
    private bool isSending;

    /// <summary>With all that was committed here, whether the service knows it yet or not.</summary>
    public PlayerData Account { get; private set; } = new();

    public IReadOnlyList<PlayerMessage> PlayerMessages => messages;

    private string AcknowledgedPlayerMessages => string.Join(',', messages.Where(static one => one.IsAcknowledged).Select(static one => one.Code));

    /// <summary>Changes the account, all of it or nothing. The service hears of it when it can.</summary>
    /// <returns>False when it doesn't hold enough.</returns>
    public bool Commit(string reason, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments) => Commit(Begin(reason), adjustments);

    /// <param name="currencyCode">Null for what is free.</param>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">It isn't sold, or not for that currency.</exception>
    public bool PurchaseVirtual(Item item, string? currencyCode, int quantity)
    {
        Require(item.Stereotype is Stereotype.Purchasable or Stereotype.Subscription, "item's stereotype must be purchasable or subscription");
        return Commit(BeginPurchase(item, PriceOf(item, currencyCode), quantity), Contents(item, quantity));
    }

    /// <summary>The player pays, and another one gets it.</summary>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">It isn't sold for that currency.</exception>
    public bool PurchaseVirtualGift(Item item, string currencyCode, int quantity, Snid snid, string qid) =>
        Commit(BeginPurchase(item, PriceOf(item, currencyCode), quantity, "gift", snid, qid), []);

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool SpendVirtual(Item item, int quantity) => Perform(item, Stereotype.Spend, quantity);

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool RewardVirtual(Item item, int quantity) => Perform(item, Stereotype.Reward, quantity);

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool ExchangeVirtual(Item item, int quantity) => Perform(item, Stereotype.Exchange, quantity);

    /// <summary>The service forgets it with the next start.</summary>
    public void AcknowledgePlayerMessage(string code) => messages.Find(one => one.Code == code)?.AcknowledgeMessage();

    private static TransactionRecord Begin(string reason) => new() { TransactionIdentifier = Guid.NewGuid().ToString(), Reason = reason };

    private static TransactionRecord BeginPurchase(Item item, Price? price, int quantity, string? reason = null, Snid receiverSnid = Snid.None, string? receiverQid = null)
    {
        Require(quantity > 0, "quantity must be greater than zero");
        var id = Guid.NewGuid().ToString();
        var transaction = new TransactionRecord
        {
            TransactionIdentifier = id, Reason = reason ?? $"{item.Stereotype}".ToLowerInvariant(), Purchase = VirtualPurchase.Of(item, price, quantity, id),
            ReceiverSnid = receiverSnid, ReceiverQid = receiverQid,
        };
        if (price is not null)
            transaction.AddAdjustment(AccountAdjustmentRecord.Currency(price.CurrencyCode!, checked(-(long)price.Value * quantity)));
        return transaction;
    }

    private static Price? PriceOf(Item item, string? currencyCode) =>
        item.IsFree ? null : item.GetVirtualPrice(currencyCode ?? "") ?? throw new ArgumentException("The item has no price in that currency", nameof(currencyCode));

    /// <summary>What is lent comes without its time.</summary>
    private static List<AccountAdjustmentRecord> Contents(Item item, int quantity) => [.. item.Adjustments.Select(one => one with { Amount = checked(one.Amount * quantity), Duration = 0 })];

    private static void Require(bool isRight, string otherwise)
    {
        if (!isRight)
            throw new ArgumentException(otherwise);
    }

    private bool Perform(Item item, Stereotype stereotype, int quantity)
    {
        Require(item.Stereotype == stereotype, $"item's stereotype must be {$"{stereotype}".ToLowerInvariant()}");
        return Commit(BeginPurchase(item, null, quantity), Contents(item, quantity));
    }

    private bool Commit(TransactionRecord transaction, IEnumerable<AccountAdjustmentRecord> adjustments)
    {
        foreach (var adjustment in adjustments)
            transaction.AddAdjustment(adjustment);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(transaction.AdjustmentRecords.Count, MostAdjustments);
        if (transaction.AdjustmentRecords.Any(IsTooMuch))
            return false;
        if (transaction.IsEmpty())
            return true;
        Account.Adjust(transaction.AdjustmentRecords);
        transactions.Add(transaction);
        if (!shop.GameConfig.BatchVirtualTransactions() || transactions.Count >= shop.GameConfig.VirtualTransactionsQueueSendTrigger())
            SendTransactions();
        return true;
    }

    private bool IsTooMuch(AccountAdjustmentRecord one) => one.GetAmountPlusOrMinus() < 0 && Account[one.Code] < one.Amount
        && !(one.IsCurrencyAdjustment() ? shop.GameConfig.AllowNegativeBalances() : shop.GameConfig.AllowNegativeGoods());

    private void SendTransactions()
    {
        if (isSending || transactions.Count == 0 || shop.Currencies.Count == 0 || shop.GameConfig.SuppressVirtualTransactions())
            return;
        isSending = true;
        var sent = transactions.Take(shop.GameConfig.BatchVirtualTransactions() ? Math.Max(1, shop.GameConfig.VirtualTransactionsMaxBatchSize()) : 1).ToList();
        var requests = sent.ConvertAll(one => one.ToRequest(signatures, shop));
        Call("VirtualGoods.createTransaction", requests is [var only] ? new OrderedMap { ["transaction"] = only } : new OrderedMap { ["transactions"] = requests }, answer =>
        {
            isSending = false;
            if (answer.IsRejected)
                Reject(answer.Data);
            // Without a word about any of them the next look tries again.
            else if (answer.IsGood && Confirm(answer.Data!, sent))
                SendTransactions();
        });
    }

    /// <returns>Whether anything was confirmed.</returns>
    private bool Confirm(OrderedMap data, List<TransactionRecord> sent)
    {
        if (Parser.ParsePlayerData(data, shop.CurrencyCodes, signatures) is null)
            return false;
        var before = transactions.Count;
        var single = data.GetDictionary("virtual_transaction");
        foreach (var entry in single is not null ? [single] : data.GetList("virtual_transactions")?.OfType<OrderedMap>() ?? [])
        {
            if (single is null && !entry.GetBool("ok"))
            {
                if (!entry.GetBool("permanent_failure"))
                    break;
                Reject(data);
                return false;
            }
            if (DictionaryUtils.ReadOr(null, () => Parser.ParseTransaction(entry, shop.CurrencyCodes, signatures)) is not { } confirmed
                || sent.Find(one => one.TransactionIdentifier == confirmed.TransactionIdentifier) is not { } transaction)
                break;
            transactions.Remove(transaction);
        }
        TakePlayer(data);
        return transactions.Count < before;
    }

    /// <summary>What came after a refused transaction may have lived on it: the service's word holds for all.</summary>
    private void Reject(OrderedMap? data)
    {
        transactions.Clear();
        if (data is null || !TakePlayer(data))
            FetchPlayerDetails();
    }

    /// <summary>What the service doesn't know yet comes on top.</summary>
    private bool TakePlayer(OrderedMap data)
    {
        if (DictionaryUtils.ReadOr(null, () => Parser.ParsePlayerData(data, shop.CurrencyCodes, signatures)) is not { } account)
            return false;
        foreach (var transaction in transactions)
            account.Adjust(transaction.AdjustmentRecords);
        Account = account;
        messages = Parser.ParsePlayerMessages(data, shop.CurrencyCodes, signatures)?.ToList() ?? messages;
        return true;
    }
}
