namespace Economy;

/// <summary>What an item is for. The names are stored.</summary>
public enum Stereotype
{
    Purchasable,
    Reward,
    Spend,
    Exchange,
    Subscription,
}
