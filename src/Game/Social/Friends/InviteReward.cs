namespace Shopvane;

/// <summary>Thanks for bringing so many players.</summary>
public sealed class InviteReward
{
    public int id, type;
    public string itemId = "";
    public int amount;

    /// <summary>So many have come.</summary>
    public int invite;

    public string name = "", icon = "";

    /// <summary>Of its own, or else the item's.</summary>
    public string spriteName => icon.Length > 0 ? icon : icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemId)?.icon ?? "";
}
