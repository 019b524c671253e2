namespace Economy;

/// <summary>A store's proof of a payment.</summary>
/// <param name="SignedData">What was bought, as the store wrote it down.</param>
/// <param name="Signature">Proves that it was this store.</param>
public sealed record Receipt(string TransactionId, string ItemSku, string SignedData, string Signature)
{
    /// <summary>The id of the request that was paid for; null when the store no longer knows it.</summary>
    public string? RequestId { get; init; }

    public string? VariantCode { get; init; }

    /// <inheritdoc cref="IStoreFront.Purchase"/>
    public OrderedMap? AdditionalProperties { get; init; }

    public override string ToString() => $"receipt for {ItemSku}";
}
