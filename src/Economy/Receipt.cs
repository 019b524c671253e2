namespace Economy;

/// <summary>What a store gives for money.</summary>
/// <param name="SignedData">What was bought, as the store wrote it down.</param>
/// <param name="Signature">Proves that it was this store.</param>
public sealed record Receipt(string TransactionId, string ItemSku, string SignedData, string Signature)
{
    public override string ToString() => $"receipt for {ItemSku}";
}
