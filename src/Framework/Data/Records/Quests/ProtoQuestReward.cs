namespace Shopvane;

/// <summary>What a quest or an event phase gives.</summary>
public class ProtoQuestReward
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? item;
    [ProtoMember(2)] public int amount;

    /// <summary>Shown in place of the item.</summary>
    [ProtoMember(3)] public string? marketItem;

    /// <summary>Leaderboard bracket it belongs to.</summary>
    [ProtoMember(4)] public string? groupId;

    /// <summary>What the player gets: a thing of the build store, or an item.</summary>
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
