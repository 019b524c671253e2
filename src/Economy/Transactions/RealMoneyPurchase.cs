namespace Economy;

/// <summary>A purchase for real money, with the store's proof of the payment.</summary>
public sealed class RealMoneyPurchase : Purchase
{
    internal const string ClassName = "realMoneyPurchase";

    private const string ErrorMessage = "error_message";

    public RealMoneyPurchase() { }

    internal RealMoneyPurchase(OrderedMap saved)
    {
        ItemLocalizedPrice = Price.FromDictionary(saved.GetDictionary("itemLocalizedPrice"));
        ReceiptData = saved.GetString("receiptData");
        ReceiptSignature = saved.GetString("receiptSignature");
        DeveloperPayload = saved.GetString("developerPayload");
        NotificationId = saved.GetString("notificationId");
        ReceiptUser = saved.GetString("receiptUser");
        RequestId = saved.GetString("requestId");
        XData = saved.GetDictionary("xData");
    }

    public Price? ItemLocalizedPrice { get; private set; }

    public string? ReceiptData { get; init; }

    public string? ReceiptSignature { get; init; }

    public string? DeveloperPayload { get; init; }

    public string? NotificationId { get; init; }

    /// <summary>The player's name at the store.</summary>
    public string? ReceiptUser { get; init; }

    public string? RequestId { get; init; }

    public OrderedMap? XData { get; init; }

    /// <summary>Whether the store refused the purchase, so that the service must be told.</summary>
    internal bool HasError => XData?.ContainsKey(ErrorMessage) == true;

    protected override string Class => ClassName;

    /// <param name="item">Null when the catalogue doesn't sell it any more.</param>
    public static RealMoneyPurchase Of(Receipt receipt, Item? item)
    {
        var purchase = new RealMoneyPurchase
        {
            TransactionIdentifier = receipt.TransactionId, ItemSku = receipt.ItemSku, ReceiptData = receipt.SignedData, ReceiptSignature = receipt.Signature,
            RequestId = receipt.RequestId, ItemVariantCode = receipt.VariantCode, XData = receipt.AdditionalProperties,
        };
        if (item is not null)
            purchase.PopulatePurchaseFromItem(item);
        return purchase;
    }

    /// <summary>A purchase that the store refused. The service wants to know the reason.</summary>
    internal static RealMoneyPurchase Failed(string requestId, string itemSku, string error) =>
        new() { TransactionIdentifier = requestId, RequestId = requestId, ItemSku = itemSku, XData = new OrderedMap { [ErrorMessage] = error } };

    public override void PopulatePurchaseFromItem(Item item)
    {
        base.PopulatePurchaseFromItem(item);
        ItemLocalizedPrice = item.LocalizedPrice;
    }

    public override OrderedMap ToDictionary()
    {
        var saved = base.ToDictionary();
        saved["itemLocalizedPrice"] = ItemLocalizedPrice?.ToDictionary();
        saved["receiptData"] = ReceiptData;
        saved["receiptSignature"] = ReceiptSignature;
        saved["developerPayload"] = DeveloperPayload;
        saved["notificationId"] = NotificationId;
        saved["receiptUser"] = ReceiptUser;
        saved["requestId"] = RequestId;
        saved["xData"] = XData;
        return saved;
    }

    /// <summary>The purchase in the form that the service expects.</summary>
    internal OrderedMap ToRequest()
    {
        var request = new OrderedMap { ["processor_sku"] = ItemSku, ["transaction_identifier"] = TransactionIdentifier, ["quantity"] = Quantity };
        Add("variant_code", ItemVariantCode);
        Add("unit_price_currency_code", ItemPrice?.CurrencyCode);
        Add("unit_price_amount", ItemPrice?.Value);
        Add("localized_unit_price_currency_code", ItemLocalizedPrice?.CurrencyCode);
        Add("localized_unit_price_amount", ItemLocalizedPrice?.Value);
        Add("occurred_at", DateUtils.DateToISO8601(Timestamp));
        Add("receipt_data", ReceiptData);
        Add("receipt_signature", ReceiptSignature);
        Add("receipt_user", ReceiptUser);
        Add("x_data", XData);
        return request;

        void Add(string key, object? value)
        {
            if (value is not null)
                request[key] = value;
        }
    }

    /// <summary>Reads a purchase from the service's history; null when it wasn't paid with real money.</summary>
    internal static RealMoneyPurchase? Parse(OrderedMap data) => data.GetBool("real") && Parser.ParseIAPPrice(data, "total_price") is { } price
        ? new RealMoneyPurchase
        {
            TransactionIdentifier = data.GetString("transaction_identifier") ?? "",
            ItemCode = data.GetString("item_code"),
            ItemVariantCode = "",
            ItemName = "",
            ItemDescription = "",
            Quantity = data.OptInt("quantity", 1),
            Timestamp = data.GetDateTime("occurred_at"),
            ItemSku = data.GetString("processor_sku"),
            ItemPrice = price,
            ItemLocalizedPrice = Parser.ParseIAPPrice(data, "localized_total_price") ?? price,
        }
        : null;
}
