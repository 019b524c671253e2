namespace Economy;

/// <summary>What was bought in a transaction.</summary>
public abstract class Purchase
{
    public string? ItemCode { get; protected set; }

    public string? ItemVariantCode { get; protected set; }

    public string? ItemName { get; protected set; }

    public string? ItemDescription { get; protected set; }

    public int Quantity { get; init; } = 1;

    public DateTime Timestamp { get; init; } = Clock.UtcNow;

    public required string TransactionIdentifier { get; init; }

    public OrderedMap? ItemXData { get; protected set; }

    public bool IsRestore { get; init; }

    public string? ItemSku { get; protected set; }

    public Price? ItemPrice { get; protected set; }

    protected abstract string Class { get; }

    public virtual void PopulatePurchaseFromItem(Item item)
    {
        ItemSku = item.Sku;
        ItemVariantCode = item.VariantCode;
        ItemPrice = item.Price;
        ItemCode = item.Code;
        (ItemName, ItemDescription, ItemXData) = (item.Name, item.Description, item.XData);
    }

    public virtual OrderedMap ToDictionary() => new()
    {
        ["class"] = Class,
        ["itemCode"] = ItemCode,
        ["itemVariantCode"] = ItemVariantCode,
        ["itemName"] = ItemName,
        ["itemDescription"] = ItemDescription,
        ["quantity"] = Quantity,
        ["timestamp"] = DateUtils.DateToISO8601(Timestamp),
        ["transactionIdentifier"] = TransactionIdentifier,
        ["itemXData"] = ItemXData,
        ["restore"] = IsRestore,
        ["itemSku"] = ItemSku,
        ["itemPrice"] = ItemPrice?.ToDictionary(),
    };

    public static Purchase? FromDictionary(OrderedMap? saved)
    {
        if (saved is null)
            return null;
        var id = saved.GetString("transactionIdentifier") ?? "";
        var quantity = saved.GetInt("quantity");
        var time = DateUtils.DateFromISO8601(saved.GetString("timestamp"));
        var isRestore = saved.GetBool("restore");
        Purchase purchase = saved.GetString("class") == RealMoneyPurchase.ClassName
            ? new RealMoneyPurchase(saved) { TransactionIdentifier = id, Quantity = quantity, Timestamp = time, IsRestore = isRestore }
            : new VirtualPurchase { TransactionIdentifier = id, Quantity = quantity, Timestamp = time, IsRestore = isRestore };
        (purchase.ItemCode, purchase.ItemVariantCode) = (saved.GetString("itemCode"), saved.GetString("itemVariantCode"));
        (purchase.ItemName, purchase.ItemDescription) = (saved.GetString("itemName"), saved.GetString("itemDescription"));
        (purchase.ItemXData, purchase.ItemSku) = (saved.GetDictionary("itemXData"), saved.GetString("itemSku"));
        purchase.ItemPrice = Price.FromDictionary(saved.GetDictionary("itemPrice"));
        return purchase;
    }
}
