namespace Economy;

/// <summary>A thing in the store's own words.</summary>
public sealed record StoreItemInfo(string ItemSku, string? LocalizedName, string? LocalizedDescription, string? LocalizedPrice);
