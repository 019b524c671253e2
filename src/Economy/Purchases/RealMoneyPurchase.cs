namespace Economy;

/// <summary>Something that was paid for.</summary>
public sealed class RealMoneyPurchase(Receipt receipt)
{
    public Receipt Receipt => receipt;

    public TransactionStatus Status { get; internal set; }

    /// <summary>What the service says that the player gets.</summary>
    public IReadOnlyList<Adjustment> Adjustments { get; internal set; } = [];

    internal OrderedMap Write() => new()
    {
        ["transactionIdentifier"] = receipt.TransactionId,
        ["itemSku"] = receipt.ItemSku,
        ["receiptData"] = receipt.SignedData,
        ["receiptSignature"] = receipt.Signature,
        ["status"] = $"{Status}",
        ["adjustmentRecords"] = Adjustment.Write(Adjustments),
    };

    /// <summary>Null for what can't be read.</summary>
    internal static RealMoneyPurchase? Read(OrderedMap saved)
    {
        if (saved.GetValueOrDefault("transactionIdentifier") is not string id || !Enum.TryParse<TransactionStatus>(saved.GetValueOrDefault("status") as string, out var status))
            return null;
        return new RealMoneyPurchase(new Receipt(id, Text("itemSku"), Text("receiptData"), Text("receiptSignature")))
        {
            Status = status,
            Adjustments = Adjustment.Read(saved),
        };

        string Text(string key) => saved.GetValueOrDefault(key) as string ?? "";
    }
}
