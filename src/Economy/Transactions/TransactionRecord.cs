namespace Economy;

/// <summary>A change of the player's account: what was bought, given or spent at one time.</summary>
public sealed class TransactionRecord
{
    private readonly List<AccountAdjustmentRecord> adjustmentRecords = [];

    public required string TransactionIdentifier { get; init; }

    public DateTime Date { get; init; } = Clock.UtcNow;

    public TransactionStatus Status { get; internal set; }

    public IReadOnlyList<AccountAdjustmentRecord> AdjustmentRecords
    {
        get => adjustmentRecords;
        internal set
        {
            adjustmentRecords.Clear();
            adjustmentRecords.AddRange(value);
        }
    }

    /// <summary>What changes in this player's account. A transfer lists what the other player gets, and all of that leaves the account here.</summary>
    internal IEnumerable<AccountAdjustmentRecord> OwnAdjustments => IsTransfer ? adjustmentRecords.Select(static one => one.GetInverse()) : adjustmentRecords;

    /// <summary>Null when nothing was bought.</summary>
    public Purchase? Purchase { get; init; }

    public string? Reason { get; init; } = "";

    /// <summary>-1 while checkpoints aren't counted.</summary>
    public int Checkpoint { get; init; } = -1;

    /// <summary>Which branch of the account's history it belongs to; -1 when that isn't known.</summary>
    public int Track { get; internal set; } = -1;

    /// <summary>The player who gets it, if it is for somebody else.</summary>
    public Snid ReceiverSnid { get; init; }

    public string? ReceiverQid { get; init; }

    public bool IsTransfer { get; init; }

    /// <summary>Proves to the service that this client wrote it.</summary>
    public string? EconomyDigest { get; internal set; }

    public bool IsEmpty() => adjustmentRecords.TrueForAll(static one => one is { Amount: 0, Duration: 0 });

    public bool IsGift() => Purchase is not null && ReceiverSnid != Snid.None && ReceiverQid is not null;

    public bool IsAtFinalState() => Status is TransactionStatus.Finished or TransactionStatus.Failed;

    /// <summary>Adds an adjustment. Adjustments of the same currency or good are merged into one.</summary>
    public void AddAdjustment(AccountAdjustmentRecord adjustment)
    {
        var same = adjustmentRecords.FindIndex(one => one.Code == adjustment.Code && one.IsCurrencyAdjustment() == adjustment.IsCurrencyAdjustment());
        if (same < 0)
            adjustmentRecords.Add(adjustment);
        else
            adjustmentRecords[same] = adjustmentRecords[same].CombineWithAdjustment(adjustment);
    }

    /// <summary>The transaction in the form that the service expects, signed by this client.</summary>
    internal OrderedMap ToRequest(Signatures signatures, ShopData shop)
    {
        var date = DateUtils.DateToISO8601(Date);
        EconomyDigest = Purchase is null ? signatures.OfTransaction($"{TransactionIdentifier}---{date}", adjustmentRecords, shop.CurrencyCodes)
            : signatures.CheckSum($"{TransactionIdentifier}---{date}---{Purchase.ItemSku}");
        var request = new OrderedMap { ["transaction_identifier"] = TransactionIdentifier, ["occurred_at"] = date };
        if (Purchase is not null)
        {
            request["processor_sku"] = Purchase.ItemSku;
            request["variant_code"] = Purchase.ItemVariantCode;
            request["quantity"] = Purchase.Quantity;
            if (Purchase.ItemPrice is { } price)
                request["virtual_currency_price_ordinal"] = shop.CurrencyCodes.IndexOf(price.CurrencyCode!);
            else if (shop.Catalog.ItemBySkuAndVariantCode(Purchase.ItemSku, Purchase.ItemVariantCode)?.Stereotype == Stereotype.Purchasable)
                request["free"] = "true";
        }
        else
        {
            Parser.AddAdjustmentsToJson(adjustmentRecords, request, shop.CurrencyCodes);
            request["reason"] = Reason;
        }
        request["virtual_transaction_receipt"] = EconomyDigest;
        if (ReceiverSnid != Snid.None && ReceiverQid is not null)
            (request["receiver_snid"], request["receiver_qid"]) = ((int)ReceiverSnid, ReceiverQid);
        if (Checkpoint >= 0)
            request["checkpoint"] = Checkpoint;
        if (Track >= 0)
            request["track"] = Track;
        return request;
    }

    public OrderedMap ToDictionary()
    {
        var saved = new OrderedMap
        {
            ["class"] = "transactionRecord",
            ["transactionIdentifier"] = TransactionIdentifier,
            ["date"] = DateUtils.DateToISO8601(Date),
            ["status"] = $"{Status}",
            ["adjustmentRecords"] = adjustmentRecords.ConvertAll(static one => one.ToDictionary()),
        };
        if (Purchase is not null)
            saved["purchase"] = Purchase.ToDictionary();
        saved["reason"] = Reason;
        saved["checkpoint"] = Checkpoint;
        saved["track"] = Track;
        saved["receiverSnid"] = $"{ReceiverSnid}";
        saved["receiverQid"] = ReceiverQid;
        saved["transfer"] = IsTransfer;
        saved["economyDigest"] = EconomyDigest;
        return saved;
    }

    /// <exception cref="ArgumentException">The status or the network is unknown.</exception>
    public static TransactionRecord FromDictionary(OrderedMap saved) => !saved.ContainsKey("class") ? FromFirstForm(saved) : new TransactionRecord
    {
        TransactionIdentifier = saved.GetString("transactionIdentifier") ?? "",
        Date = DateUtils.DateFromISO8601(saved.GetString("date")),
        Status = Enum.Parse<TransactionStatus>(saved.GetString("status") ?? ""),
        AdjustmentRecords = saved.GetRecords("adjustmentRecords", AccountAdjustmentRecord.FromDictionary),
        Purchase = Purchase.FromDictionary(saved.GetDictionary("purchase")),
        Reason = saved.GetString("reason"),
        Checkpoint = saved.GetInt("checkpoint"),
        Track = saved.GetInt("track"),
        ReceiverSnid = Enum.Parse<Snid>(saved.GetString("receiverSnid") ?? ""),
        ReceiverQid = saved.GetString("receiverQid"),
        IsTransfer = saved.GetBool("transfer"),
        EconomyDigest = saved.GetString("economyDigest"),
    };

    /// <summary>A purchase as the first games with an online shop wrote it: without a kind, and with its receipt at the top.</summary>
    private static TransactionRecord FromFirstForm(OrderedMap saved)
    {
        var (id, sku) = (saved.GetString("transactionIdentifier") ?? "", saved.GetString("itemSku") ?? "");
        return new TransactionRecord
        {
            TransactionIdentifier = id,
            Status = Enum.Parse<TransactionStatus>(saved.GetString("status") ?? ""),
            AdjustmentRecords = saved.GetRecords("adjustmentRecords", static one => one.GetBool("currency")
                ? AccountAdjustmentRecord.Currency(one.GetString("code") ?? "", one.GetLong("amount"))
                : AccountAdjustmentRecord.Good(one.GetString("code") ?? "", one.GetLong("amount"), one.GetLong("duration"))),
            Purchase = RealMoneyPurchase.Of(new Receipt(id, sku, saved.GetString("receiptData") ?? "", saved.GetString("receiptSignature") ?? ""), null),
            Reason = "Purchase",
        };
    }
}
