namespace Shopvane;

/// <summary>Goods that a shelf offers, and how many of them one restock puts there.</summary>
public record goodsData(int goodId, int restockNum);
