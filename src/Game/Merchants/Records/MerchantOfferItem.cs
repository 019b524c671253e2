namespace Shopvane;

/// <summary>An item that an offer asks for.</summary>
public class MerchantOfferItem
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string itemId = "";
    [ProtoMember(2)] public int amount;

    public string? sourceId;
    public MerchantManager.SourceType sourceType;
}
