namespace Shopvane;

/// <summary>Marks a place for one goods on a shelf.</summary>
public class MarketShelfGoods : Component;
