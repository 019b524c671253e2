namespace Shopvane;

/// <summary>Who says something in the market.</summary>
public enum NpcBubbleType
{
    Cashier = 1,
    Buyer = 2,
    LiyiGirl = 3,
    Robot = 4,
}
