namespace Shopvane;

/// <summary>A reward of a quest or an event phase.</summary>
public class ProtoQuestReward
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? item;
    [ProtoMember(2)] public int amount;

    /// <summary>An object of the build store that is given instead of the item.</summary>
    [ProtoMember(3), RefersTo(typeof(IProtoMarketItem))] public string? marketItem;

    /// <summary>The leaderboard bracket that it belongs to.</summary>
    [ProtoMember(4)] public string? groupId;

    /// <summary>The id of what the player gets: an object of the build store, or an item.</summary>
    public string Id => string.IsNullOrEmpty(marketItem) ? item ?? "" : marketItem;

    public ProtoQuestReward()
    {
    }

    public ProtoQuestReward(string? item, int amount, string? marketItem)
    {
        this.item = item;
        this.amount = amount;
        this.marketItem = marketItem;
    }
}
