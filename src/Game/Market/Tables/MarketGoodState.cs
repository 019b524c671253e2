namespace Shopvane;

/// <summary>States of goods as one market event carries them; no value has a name.</summary>
public enum MarketGoodState;
