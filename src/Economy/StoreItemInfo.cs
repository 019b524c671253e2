namespace Economy;

/// <summary>What the store tells about an item.</summary>
public sealed record StoreItemInfo(string ItemSku, string? LocalizedName, string? LocalizedDescription, string? LocalizedPrice);
