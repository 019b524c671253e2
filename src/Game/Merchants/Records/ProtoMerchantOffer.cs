namespace Shopvane;

/// <summary>What a merchant asks for and pays. Most offers are made during the game.</summary>
public class ProtoMerchantOffer
{
    [ProtoMember(1)] public string? id;
    [ProtoMember(10)] public int minLevel;
    [ProtoMember(11)] public int maxLevel;
    [ProtoMember(12)] public int maxSlots;

    /// <summary>The offer's weight when the merchant draws one.</summary>
    [ProtoMember(13)] public float chances;

    [ProtoMember(14)] public int bonus;
    [ProtoMember(15)] public int basePrice;

    /// <summary>The time of day until which the price climbs from the base price by the bonus.</summary>
    [ProtoMember(16)] public string? bestTime;

    [ProtoMember(17)] public int xp;

    public int coinPrice = 1;

    /// <summary>"" when new, then "wait", "unveiling" or "complete".</summary>
    public string state = "";
    public long dismissTime;

    /// <summary>Since when the order hangs on the board, in Unix seconds; 0 until somebody has looked.</summary>
    public long since;

    public int index = -1;
    public string sourceId = "";
    public MerchantManager.SourceType sourceType;
    public int sourceCount;
    public int xpBonus;
    public long duration;
    public int points;
    public int pointMultiplier;
    public ProtoInventoryItem? protoItem;

    [ProtoMember(2)] public string? merchantId { get; set; }
    [ProtoMember(5)] public int salePrice { get; set; }
    [ProtoMember(6)] public string? orderId { get; set; }
    [ProtoMember(7)] public MerchantOfferItem[]? items { get; set; }

    /// <summary>Amount of the first item, -1 without one.</summary>
    public int amount
    {
        get => items is { Length: > 0 } ? items[0].amount : -1;
        set => FirstItem().amount = value;
    }

    public string itemId
    {
        get => items is { Length: > 0 } ? items[0].itemId : "";
        set => FirstItem().itemId = value;
    }

    /// <summary>Makes a copy that shares its items with this offer. Give it its own before you change them.</summary>
    public ProtoMerchantOffer Clone() => (ProtoMerchantOffer)MemberwiseClone();

    private MerchantOfferItem FirstItem()
    {
        if (items is not { Length: > 0 })
            items = [new MerchantOfferItem()];
        return items[0];
    }
}
