namespace Shopvane;

/// <summary>The market's ground, which the player drags to look around.</summary>
public class MarketDragBg : Component;
