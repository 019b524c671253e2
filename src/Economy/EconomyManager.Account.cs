namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostAdjustments = 20;

    /// <summary>Transactions that the service hasn't confirmed yet.</summary>
    private readonly List<TransactionRecord> transactions = [];

    private List<PlayerMessage> messages = [];

    /// <summary>How often the account was changed here.</summary>
    private int changes;

    /// <summary>The player's account with all changes made here, whether the service knows them yet or not.</summary>
    public PlayerData Account { get; private set; } = new();

    public IReadOnlyList<PlayerMessage> PlayerMessages => messages;

    private string AcknowledgedPlayerMessages => string.Join(',', messages.Where(static one => one.IsAcknowledged).Select(static one => one.Code));

    /// <summary>Changes the account, either completely or not at all. The service is told as soon as possible.</summary>
    /// <returns>False when the account doesn't hold enough, or for too many changes at once.</returns>
    /// <exception cref="ArgumentException">A currency is unknown, or a good can't be lent.</exception>
    public bool Commit(string reason, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments) =>
        Count("General") && Incur(Begin(reason), adjustments, isHeld: false);

    /// <summary>Changes the account like <see cref="Commit"/>, but the service is only told by <see cref="CommitIncurredTransactions"/>.</summary>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">A currency is unknown, or a good can't be lent.</exception>
    public bool Incur(string reason, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments) => Incur(Begin(reason), adjustments, isHeld: true);

    /// <summary>Sends something from the account to another player.</summary>
    /// <returns>False when the account doesn't hold enough, or for too many things at once.</returns>
    /// <exception cref="ArgumentException">An adjustment takes something from the other player.</exception>
    public bool Transfer(string reason, Snid receiverSnid, string receiverQid, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments)
    {
        Require(adjustments.All(static one => one.IsGrant()), "attempting to reduce virtual currency on a transfer transaction");
        return Count("General") && Incur(Begin(reason, receiverSnid, receiverQid), adjustments, isHeld: false);
    }

    /// <param name="currencyCode">Null for a free item.</param>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">The item isn't for sale, or not for that currency.</exception>
    public bool PurchaseVirtual(Item item, string? currencyCode, int quantity)
    {
        RequireSome(quantity);
        RequireForSale(item);
        return Perform(item, PriceOf(item, currencyCode), quantity, "Purchase");
    }

    /// <summary>Buys an item for another player.</summary>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">The item isn't for sale for that currency.</exception>
    public bool PurchaseVirtualGift(Item item, string currencyCode, int quantity, Snid snid, string qid)
    {
        RequireSome(quantity);
        var gift = BeginPurchase(item, PriceOf(item, currencyCode), quantity, "gift", snid, qid);
        return Count("Gift") && Incur(gift, [], CurrentCheckpoint >= 0);
    }

    /// <exception cref="ArgumentException">The item has another stereotype.</exception>
    public bool SpendVirtual(Item item, int quantity) => Perform(item, Stereotype.Spend, quantity);

    /// <exception cref="ArgumentException">The item has another stereotype.</exception>
    public bool RewardVirtual(Item item, int quantity) => Perform(item, Stereotype.Reward, quantity);

    /// <exception cref="ArgumentException">The item has another stereotype.</exception>
    public bool ExchangeVirtual(Item item, int quantity) => Perform(item, Stereotype.Exchange, quantity);

    /// <summary>Whether the account holds enough for an item.</summary>
    /// <param name="currencyCode">Only needed for an item that is sold.</param>
    /// <exception cref="ArgumentException">The item is sold, but has no price in that currency.</exception>
    public bool CheckBalance(Item item, string? currencyCode, int quantity)
    {
        RequireSome(quantity);
        var isSold = item.Stereotype is Stereotype.Purchasable or Stereotype.Subscription;
        if (currencyCode is null && (item.Stereotype == Stereotype.Reward || isSold && item.IsFree))
            return true;
        var transaction = BeginPurchase(item, isSold ? PriceOf(item, currencyCode) : null, quantity, isTrial: true);
        Add(transaction, Contents(item, quantity));
        return Shortage(transaction) == EconomyErrorCode.None;
    }

    /// <summary>Marks a message as read. The service is told when it is next asked about the account.</summary>
    public void AcknowledgePlayerMessage(string code)
    {
        messages.Find(one => one.Code == code)?.AcknowledgeMessage();
        game.OnChanged();
    }

    private static Price? PriceOf(Item item, string? currencyCode)
    {
        if (item.IsFree)
            return null;
        return item.GetVirtualPrice(currencyCode ?? "") ?? throw new ArgumentException("The item has no price in that currency", nameof(currencyCode));
    }

    /// <summary>What an item brings. The duration of loans is left out.</summary>
    private static List<AccountAdjustmentRecord> Contents(Item item, int quantity) =>
        [.. item.Adjustments.Select(one => one with { Amount = checked(one.Amount * quantity), Duration = 0 })];

    private static void Require(bool isRight, string otherwise)
    {
        if (!isRight)
            throw new ArgumentException(otherwise);
    }

    private static void RequireSome(int quantity) => Require(quantity > 0, "quantity must be greater than zero");

    private static void RequireForSale(Item item) =>
        Require(item.Stereotype is Stereotype.Purchasable or Stereotype.Subscription, "item's stereotype must be purchasable or subscription");

    private static void Add(TransactionRecord transaction, IEnumerable<AccountAdjustmentRecord> adjustments)
    {
        foreach (var adjustment in adjustments)
            transaction.AddAdjustment(adjustment);
    }

    private TransactionRecord Begin(string reason, Snid receiverSnid = Snid.None, string? receiverQid = null) => new()
    {
        TransactionIdentifier = Guid.NewGuid().ToString(), Reason = reason, Checkpoint = NextCheckpoint(), Track = track,
        ReceiverSnid = receiverSnid, ReceiverQid = receiverQid, IsTransfer = receiverQid is not null,
    };

    /// <param name="isTrial">Only checks the account, so the transaction gets no checkpoint.</param>
    private TransactionRecord BeginPurchase(
        Item item, Price? price, int quantity, string? reason = null, Snid receiverSnid = Snid.None, string? receiverQid = null, bool isTrial = false)
    {
        var id = Guid.NewGuid().ToString();
        var checkpoint = isTrial ? NoCheckpoint : NextCheckpoint();
        var transaction = new TransactionRecord
        {
            TransactionIdentifier = id, Reason = reason ?? $"{item.Stereotype}".ToLowerInvariant(), Purchase = VirtualPurchase.Of(item, price, quantity, id),
            Checkpoint = receiverQid is null ? checkpoint : NoCheckpoint, Track = track, ReceiverSnid = receiverSnid, ReceiverQid = receiverQid,
        };
        if (price is not null)
            transaction.AddAdjustment(AccountAdjustmentRecord.Currency(price.CurrencyCode!, checked(-(long)price.Value * quantity)));
        return transaction;
    }

    private bool Perform(Item item, Stereotype stereotype, int quantity)
    {
        RequireSome(quantity);
        Require(item.Stereotype == stereotype, $"item's stereotype must be {$"{stereotype}".ToLowerInvariant()}");
        return Perform(item, null, quantity, $"{stereotype}");
    }

    private bool Perform(Item item, Price? price, int quantity, string kind)
    {
        var transaction = BeginPurchase(item, price, quantity);
        return Count(kind) && Incur(transaction, Contents(item, quantity), CurrentCheckpoint >= 0);
    }

    private bool Count(string kind)
    {
        statistics.VirtualTransaction("initiated", kind);
        return true;
    }

    /// <param name="isHeld">Whether the service is only told later, by <see cref="CommitIncurredTransactions"/>.</param>
    private bool Incur(TransactionRecord transaction, IReadOnlyCollection<AccountAdjustmentRecord> adjustments, bool isHeld)
    {
        foreach (var one in adjustments)
        {
            // No currencies are known before the first answer.
            Require(one.IsGoodAdjustment() || Currencies.Count == 0 || shop.CurrencyCodes.Contains(one.Code), "Invalid currency code: " + one.Code);
            Require(
                one.Duration == 0 || Goods.FirstOrDefault(good => good.Code == one.Code) is not { IsDurable: false },
                "duration can only be set for durable goods");
        }
        Add(transaction, adjustments);
        if (transaction.AdjustmentRecords.Count > MostAdjustments)
        {
            statistics.VirtualTransaction("failure", "tooLarge");
            return false;
        }
        if (transaction.IsEmpty())
        {
            statistics.VirtualTransaction("failure", "empty");
            return true;
        }
        if (Shortage(transaction) is var shortage && shortage != EconomyErrorCode.None)
        {
            statistics.VirtualTransaction("failure", "insufficientFunds");
            game.OnTransactionFailed(transaction, shortage);
            return false;
        }
        Account.Adjust(transaction.OwnAdjustments);
        transaction.Status = isHeld ? TransactionStatus.Incurred : TransactionStatus.Pending;
        transactions.Add(transaction);
        changes++;
        game.OnChanged();
        if (!isHeld)
            SendWhenEnough();
        return true;
    }

    /// <summary>The first thing that the account lacks for a transaction.</summary>
    private EconomyErrorCode Shortage(TransactionRecord transaction)
    {
        foreach (var one in transaction.OwnAdjustments.Where(one => !one.IsGrant() && Account[one.Code] < one.Amount))
        {
            if (one.IsCurrencyAdjustment() && !shop.GameConfig.AllowNegativeBalances())
                return EconomyErrorCode.InsufficientCurrency;
            if (one.IsGoodAdjustment() && !shop.GameConfig.AllowNegativeGoods())
                return EconomyErrorCode.InsufficientGoods;
        }
        return EconomyErrorCode.None;
    }

    /// <summary>Takes over the account from an answer, and adds the changes that the service doesn't know yet.</summary>
    /// <param name="askedAfter">
    /// For an answer that only reports the account: the number of changes at the time of the question. If
    /// there were more since, the account in this answer is out of date and ignored.
    /// </param>
    private bool TakePlayer(OrderedMap data, int? askedAfter = null)
    {
        if (DictionaryUtils.ReadOr(null, () => Parser.ParsePlayerData(data, shop.CurrencyCodes, signatures)) is not { } account)
        {
            statistics.Exception("signatureError", "playerData");
            return false;
        }
        if (askedAfter is null || transactions.Count == 0 && askedAfter == changes)
        {
            foreach (var transaction in transactions)
                account.Adjust(transaction.OwnAdjustments);
            Account = account;
        }
        if (askedAfter is not null)
        {
            track = data.GetDictionary("player").GetInt("track");
            messages = Parser.ParsePlayerMessages(data, shop.CurrencyCodes, signatures)?.ToList() ?? messages;
        }
        game.OnChanged();
        return true;
    }
}
