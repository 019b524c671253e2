namespace Economy;

/// <summary>What a store gives for money.</summary>
/// <param name="SignedData">What was bought, as the store wrote it down.</param>
/// <param name="Signature">Proves that it was this store.</param>
public sealed record Receipt(string TransactionId, string ItemSku, string SignedData, string Signature)
{
    /// <summary>What it was asked for with; null when the store no longer knows.</summary>
    public string? RequestId { get; init; }

    public string? VariantCode { get; init; }

    /// <inheritdoc cref="IStoreFront.Purchase"/>
    public OrderedMap? AdditionalProperties { get; init; }

    public override string ToString() => $"receipt for {ItemSku}";
}
