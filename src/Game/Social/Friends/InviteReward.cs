namespace Shopvane;

/// <summary>A reward for inviting a number of players.</summary>
public sealed class InviteReward
{
    public int id, type;
    public string itemId = "";

    /// <summary>The amount for a beginner.</summary>
    public int amount;

    /// <summary>How many invited players it takes.</summary>
    public int invite;

    public string name = "", icon = "";

    /// <summary>Coins grow with the player.</summary>
    public int GrownAmount => DailyCoins.RoundGrown(itemId, amount);

    /// <summary>The reward's own picture, or else that of the item.</summary>
    public string spriteName => icon.Length > 0 ? icon : icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemId)?.icon ?? "";
}
