namespace Shopvane;

/// <summary>Marks a place for goods on a shelf.</summary>
public class MarketShelfGoods : Component;
