namespace Shopvane;

/// <summary>The state of goods in the event ShelveGoodStateChange. None of its values has a name.</summary>
public enum MarketGoodState;
