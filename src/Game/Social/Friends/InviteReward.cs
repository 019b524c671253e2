namespace Shopvane;

/// <summary>A reward for inviting a number of players.</summary>
public sealed class InviteReward
{
    public int id, type;
    public string itemId = "";
    public int amount;

    /// <summary>How many invited players it takes.</summary>
    public int invite;

    public string name = "", icon = "";

    /// <summary>The reward's own picture, or else that of the item.</summary>
    public string spriteName => icon.Length > 0 ? icon : icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemId)?.icon ?? "";
}
