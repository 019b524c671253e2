namespace Shopvane;

/// <summary>A goods that a shelf offers, and how many of it one restock puts there.</summary>
public record goodsData(int goodId, int restockNum);
