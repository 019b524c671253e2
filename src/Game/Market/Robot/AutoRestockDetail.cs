namespace Shopvane;

/// <summary>An empty shelf, and goods for it that lie in the storehouse.</summary>
public sealed record AutoRestockDetail(MarketShelf TargetShelf, MarketGoodConf TargetGoods);
