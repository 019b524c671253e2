namespace Economy;

public sealed partial class EconomyManager
{
    private const int MostAdjustments = 20;

    /// <summary>Not confirmed by the service yet.</summary>
    private readonly List<TransactionRecord> transactions = [];

    private List<PlayerMessage> messages = [];

    /// <summary>How often the account was changed here.</summary>
    private int changes;

    /// <summary>With all that was changed here, whether the service knows it yet or not.</summary>
    public PlayerData Account { get; private set; } = new();

    public IReadOnlyList<PlayerMessage> PlayerMessages => messages;

    private string AcknowledgedPlayerMessages => string.Join(',', messages.Where(static one => one.IsAcknowledged).Select(static one => one.Code));

    /// <summary>Changes the account, all of it or nothing. The service hears of it when it can.</summary>
    /// <returns>False when it doesn't hold enough, or for too much at once.</returns>
    /// <exception cref="ArgumentException">A currency is unknown, or a good can't be lent.</exception>
    public bool Commit(string reason, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments) =>
        Count("General") && Incur(Begin(reason), adjustments, false);

    /// <summary>The same, but the service hears of it only with <see cref="CommitIncurredTransactions"/>.</summary>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">A currency is unknown, or a good can't be lent.</exception>
    public bool Incur(string reason, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments) => Incur(Begin(reason), adjustments, true);

    /// <summary>Sends something to another player. The service takes it from the account, and its next word shows that here.</summary>
    /// <exception cref="ArgumentException">Nothing can be taken from another player.</exception>
    public bool Transfer(string reason, Snid receiverSnid, string receiverQid, params IReadOnlyCollection<AccountAdjustmentRecord> adjustments)
    {
        Require(adjustments.All(static one => one.IsGrant()), "attempting to reduce virtual currency on a transfer transaction");
        return Count("General") && Incur(Begin(reason, receiverSnid, receiverQid), adjustments, false);
    }

    /// <param name="currencyCode">Null for what is free.</param>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">It isn't sold, or not for that currency.</exception>
    public bool PurchaseVirtual(Item item, string? currencyCode, int quantity)
    {
        RequireSome(quantity);
        RequireForSale(item);
        return Perform(item, PriceOf(item, currencyCode), quantity, "Purchase");
    }

    /// <summary>The player pays, and another one gets it.</summary>
    /// <returns>False when the account doesn't hold enough.</returns>
    /// <exception cref="ArgumentException">It isn't sold for that currency.</exception>
    public bool PurchaseVirtualGift(Item item, string currencyCode, int quantity, Snid snid, string qid)
    {
        RequireSome(quantity);
        var gift = BeginPurchase(item, PriceOf(item, currencyCode), quantity, "gift", snid, qid);
        return Count("Gift") && Incur(gift, [], CurrentCheckpoint >= 0);
    }

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool SpendVirtual(Item item, int quantity) => Perform(item, Stereotype.Spend, quantity);

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool RewardVirtual(Item item, int quantity) => Perform(item, Stereotype.Reward, quantity);

    /// <exception cref="ArgumentException">The item is of another kind.</exception>
    public bool ExchangeVirtual(Item item, int quantity) => Perform(item, Stereotype.Exchange, quantity);

    /// <summary>Whether the account holds enough for it.</summary>
    /// <param name="currencyCode">Only for what is sold.</param>
    /// <exception cref="ArgumentException">What is sold has no price in that currency.</exception>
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

    /// <summary>The service forgets it with the next start.</summary>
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

    /// <summary>What is lent comes without its time.</summary>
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

    /// <param name="isTrial">It only asks, and takes no place in the account's history.</param>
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

    /// <param name="isHeld">The service hears of it later.</param>
    private bool Incur(TransactionRecord transaction, IReadOnlyCollection<AccountAdjustmentRecord> adjustments, bool isHeld)
    {
        foreach (var one in adjustments)
        {
            // Before the first answer nobody knows any.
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
        Account.Adjust(transaction.AdjustmentRecords);
        transaction.Status = isHeld ? TransactionStatus.Incurred : TransactionStatus.Pending;
        transactions.Add(transaction);
        changes++;
        game.OnChanged();
        if (!isHeld)
            SendWhenEnough();
        return true;
    }

    /// <summary>The first thing that the account lacks for it.</summary>
    private EconomyErrorCode Shortage(TransactionRecord transaction)
    {
        foreach (var one in transaction.AdjustmentRecords.Where(one => !one.IsGrant() && Account[one.Code] < one.Amount))
        {
            if (one.IsCurrencyAdjustment() && !shop.GameConfig.AllowNegativeBalances())
                return EconomyErrorCode.InsufficientCurrency;
            if (one.IsGoodAdjustment() && !shop.GameConfig.AllowNegativeGoods())
                return EconomyErrorCode.InsufficientGoods;
        }
        return EconomyErrorCode.None;
    }

    /// <summary>What the service doesn't know yet comes on top.</summary>
    /// <param name="askedAfter">
    /// For an answer that only tells: how many changes there were when it was asked. It may not know of later ones, whose own answers count.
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
                account.Adjust(transaction.AdjustmentRecords);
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
